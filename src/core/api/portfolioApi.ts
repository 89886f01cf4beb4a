import type { PortfolioItem } from '../records/people';
import { api, bodyOf } from './client';
import { path } from './path';
import { withLists } from './tidyAnswer';
import { type UploadAsset, uploadImageMultipart } from './uploads';

export type PortfolioFields = Pick<
  PortfolioItem,
  | 'title_ar'
  | 'title_en'
  | 'description_ar'
  | 'description_en'
  | 'category_id'
  | 'service_id'
  | 'tools'
  | 'media_url'
>;

export const portfolioApi = {
  listByUsername: async (username: string) =>
    (await bodyOf(api.get<PortfolioItem[]>(path`/portfolio/${username}`))).map((item) =>
      withLists(item, 'tools', 'images'),
    ),
  create: (item: PortfolioFields) => bodyOf(api.post<PortfolioItem>('/portfolio', item)),
  update: (id: string, changes: Partial<PortfolioFields>) =>
    bodyOf(api.patch<PortfolioItem>(path`/portfolio/${id}`, changes)),
  delete: async (id: string): Promise<void> => {
    await api.delete(path`/portfolio/${id}`);
  },
  reorder: (ids: string[]) =>
    bodyOf(api.put<PortfolioItem[]>('/portfolio/reorder', { item_ids: ids })),
  uploadImage: (id: string, photo: UploadAsset): Promise<PortfolioItem> =>
    uploadImageMultipart<PortfolioItem>(path`/portfolio/${id}/images`, photo, 'portfolio'),
  removeImage: (id: string, index: number) =>
    bodyOf(api.delete<PortfolioItem>(path`/portfolio/${id}/images/${index}`)),
};
