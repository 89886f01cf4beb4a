import type { QuickReply } from '../records/people';
import { api } from './client';
import { path } from './path';

type Fields = Omit<QuickReply, 'id'>;

/** Every call gives the whole response. */
export const quickRepliesApi = {
  list: () => api.get<QuickReply[]>('/quick-replies'),
  create: (reply: Fields) => api.post<QuickReply>('/quick-replies', reply),
  update: (id: string, changes: Partial<Fields>) =>
    api.patch<QuickReply>(path`/quick-replies/${id}`, changes),
  delete: (id: string) => api.delete(path`/quick-replies/${id}`),
};
