import type { AxiosResponse } from 'axios';
import type { PortfolioItem } from '../records/people';
import { api, bodyOf, recordOf, wholeAnswer } from './client';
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

const wholeItem = (item: PortfolioItem) => withLists(item, 'tools', 'images');
const writtenItem = async (answer: Promise<AxiosResponse<PortfolioItem>>) =>
  wholeItem(await recordOf(answer));

export const portfolioApi = {
  listByUsername: async (username: string) =>
    (await bodyOf(api.get<PortfolioItem[]>(path`/portfolio/${username}`))).map(wholeItem),
  create: (item: PortfolioFields) => writtenItem(api.post('/portfolio', item)),
  update: (id: string, changes: Partial<PortfolioFields>) =>
    writtenItem(api.patch(path`/portfolio/${id}`, changes)),
  delete: async (id: string): Promise<void> => {
    await api.delete(path`/portfolio/${id}`);
  },
  reorder: async (ids: string[]) => {
    const sent = api.put<PortfolioItem[]>('/portfolio/reorder', { item_ids: ids });
    return (await bodyOf(wholeAnswer(sent, Array.isArray))).map(wholeItem);
  },
  uploadImage: (id: string, photo: UploadAsset): Promise<PortfolioItem> =>
    writtenItem(uploadImageMultipart(path`/portfolio/${id}/images`, photo, 'portfolio')),
  removeImage: (id: string, index: number) =>
    writtenItem(api.delete(path`/portfolio/${id}/images/${index}`)),
};
