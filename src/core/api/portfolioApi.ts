import type { PortfolioItem } from '../records/people';
import { api } from './client';
import { path } from './path';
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
    (await api.get<PortfolioItem[]>(path`/portfolio/${username}`)).data,
  create: async (item: PortfolioFields) => (await api.post<PortfolioItem>('/portfolio', item)).data,
  update: async (id: string, changes: Partial<PortfolioFields>) =>
    (await api.patch<PortfolioItem>(path`/portfolio/${id}`, changes)).data,
  delete: async (id: string): Promise<void> => {
    await api.delete(path`/portfolio/${id}`);
  },
  reorder: async (ids: string[]) =>
    (await api.put<PortfolioItem[]>('/portfolio/reorder', { item_ids: ids })).data,
  uploadImage: (id: string, photo: UploadAsset): Promise<PortfolioItem> =>
    uploadImageMultipart<PortfolioItem>(path`/portfolio/${id}/images`, photo, 'portfolio'),
  removeImage: async (id: string, index: number) =>
    (await api.delete<PortfolioItem>(path`/portfolio/${id}/images/${index}`)).data,
};
