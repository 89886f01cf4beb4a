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
    create(search: NewSavedSearch, noteTry: NoteTry) {
      const { before, mayRepeat } = noteTry(read.value?.map(({ id }) => id) ?? null);
      // If the list hadn't come by then, one that does the same is the one that was sent.
      const isOwn = (one: SavedSearch) =>
        before ? !before.includes(one.id) : one.is_active && hasSameFilters(one, search);
      return read.write(() => savedSearchesApi.create(search), {
        show: (held, saved) => (saved ? [saved, ...held] : held),
        isDone: (fresh) => fresh.some((one) => isLike(one, search) && isOwn(one)),
        mayRepeat,
      });
    },
  };
}

function isLike(one: NewSavedSearch, other: NewSavedSearch): boolean {
  return (
    one.search_type === other.search_type && one.query === other.query && one.name === other.name
  );
}

const hasSameFilters = (one: NewSavedSearch, other: NewSavedSearch) =>
  filterText(one) === filterText(other);

const filterText = ({ filters }: NewSavedSearch) =>
  JSON.stringify(Object.entries(cleanFilters(filters ?? {}) ?? {}).sort());

/** The filters that say something; null when none does. Zero and false do. */
export function cleanFilters(filters: SavedSearchFilters): SavedSearchFilters | null {
  const set = Object.entries(filters).filter(([, value]) => value != null && value !== '');
  return set.length > 0 ? Object.fromEntries(set) : null;
}
