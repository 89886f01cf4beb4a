import { api } from '@/core/api/client';
import { path } from '@/core/api/path';
import type { SavedSearch, SavedSearchFilters } from '@/core/records/services';

/** The most saved searches that an account keeps; the server sees to it. */
export const SAVED_SEARCH_CAP = 5;

export type NewSavedSearch = Pick<SavedSearch, 'search_type' | 'query' | 'filters' | 'name'>;

export const savedSearchesApi = {
  list: async () => (await api.get<SavedSearch[]>('/saved-searches')).data,
  create: async (search: NewSavedSearch) =>
    (await api.post<SavedSearch>('/saved-searches', search)).data,
  update: async (id: string, changes: Partial<Pick<SavedSearch, 'is_active'>>) =>
    (await api.patch<SavedSearch>(path`/saved-searches/${id}`, changes)).data,
  remove: async (id: string) => {
    await api.delete(path`/saved-searches/${id}`);
  },
};

/** The filters that say something; null when none does. Zero and false do. */
export function cleanFilters(filters: SavedSearchFilters): SavedSearchFilters | null {
  const set = Object.entries(filters).filter(([, value]) => value != null && value !== '');
  return set.length > 0 ? Object.fromEntries(set) : null;
}
