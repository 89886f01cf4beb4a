import type { SavedSearch } from '@/core/records/services';
import { t } from '@/core/words';
import { savedSearchesApi, useSavedSearchList } from '@/discover/browse/savedSearches';
import { useOwnRows } from './useOwnRows';

export function useSavedSearches() {
  const list = useOwnRows(useSavedSearchList(), {
    remove: savedSearchesApi.remove,
    failed: t('تعذّر الحذف', 'Could not delete'),
  });
  const { write, changeRow } = list;
  return {
    ...list,

    /** Turns a search's daily e-mail on or off. */
    toggle: ({ id }: SavedSearch, is_active: boolean) =>
      changeRow(id, t('تعذّر الحفظ', 'Could not save'), () =>
        write(() => savedSearchesApi.update(id, { is_active }), {
          show: (held, updated) => held.map((one) => (updated && one.id === id ? updated : one)),
          isDone: (fresh) => fresh.some((one) => one.id === id && one.is_active === is_active),
        }),
      ),
  };
}
