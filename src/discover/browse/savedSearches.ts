import { api, bodyOf } from '@/core/api/client';
import { unlessGone } from '@/core/api/errorBody';
import { path } from '@/core/api/path';
import type { NoteTry } from '@/core/reads/sendOnce';
import { useServerRead } from '@/core/reads/serverRead';
import type { SavedSearch, SavedSearchFilters } from '@/core/records/services';

/** The most saved searches that an account keeps; the server sees to it. */
export const SAVED_SEARCH_CAP = 5;

export type NewSavedSearch = Pick<SavedSearch, 'search_type' | 'query' | 'filters' | 'name'>;

export const savedSearchesApi = {
  list: () => bodyOf(api.get<SavedSearch[]>('/saved-searches')),
  create: (search: NewSavedSearch) => bodyOf(api.post<SavedSearch>('/saved-searches', search)),
  update: (id: string, changes: Partial<Pick<SavedSearch, 'is_active'>>) =>
    bodyOf(api.patch<SavedSearch>(path`/saved-searches/${id}`, changes)),
  remove: async (id: string) => {
    await api.delete(path`/saved-searches/${id}`).catch(unlessGone);
  },
};

/** The searches of the person who is signed in, the newest first. */
export function useSavedSearchList() {
  const read = useServerRead('saved-searches', { ask: savedSearchesApi.list });
  return {
    ...read,
    /** Looks for it first: a search that is saved twice sends its mail twice. */
    create(search: NewSavedSearch, noteTry: NoteTry) {
      const { before, mayRepeat } = noteTry(read.value?.map(({ id }) => id) ?? null);
      // One that was sent before and not heard of may have had another name.
      const isNamedSo = ({ id, name }: SavedSearch) =>
        !search.name || name === search.name || (!!mayRepeat && !before?.includes(id));
      return read.write(() => savedSearchesApi.create(search), {
        show: (held, saved) => (saved ? [saved, ...held] : held),
        isDone: (fresh) =>
          fresh.some((one) => one.is_active && findsSame(one, search) && isNamedSo(one)),
        mayRepeat: mayRepeat ?? (async () => true),
      });
    },
  };
}

const findsSame = (one: NewSavedSearch, other: NewSavedSearch) => wordsOf(one) === wordsOf(other);

const wordsOf = ({ search_type, query, filters }: NewSavedSearch) =>
  JSON.stringify([search_type, query, Object.entries(cleanFilters(filters ?? {}) ?? {}).sort()]);

/** The filters that say something; null when none does. Zero and false do. */
export function cleanFilters(filters: SavedSearchFilters): SavedSearchFilters | null {
  const set = Object.entries(filters).filter(([, value]) => value != null && value !== '');
  return set.length > 0 ? Object.fromEntries(set) : null;
}
