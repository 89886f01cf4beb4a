import { getApiError } from '@/core/api/errors';
import type { SavedSearch } from '@/core/records/services';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { savedSearchesApi, useSavedSearchList } from '@/discover/browse/savedSearches';

export function useSavedSearches() {
  const { value: searches, write, ...read } = useSavedSearchList();
  return {
    searches,
    ...read,

    /** Turns a search's daily e-mail on or off. */
    async toggle({ id }: SavedSearch, is_active: boolean): Promise<void> {
      await write(() => savedSearchesApi.update(id, { is_active }), {
        show: (held, updated) => held.map((one) => (updated && one.id === id ? updated : one)),
        isDone: (fresh) => fresh.some((one) => one.id === id && one.is_active === is_active),
      }).catch((error) =>
        alert({ title: t('تعذّر الحفظ', 'Could not save'), message: getApiError(error) }),
      );
    },

    async remove({ id }: SavedSearch): Promise<void> {
      await write(() => savedSearchesApi.remove(id), {
        show: (held) => held.filter((one) => one.id !== id),
        isDone: (fresh) => fresh.every((one) => one.id !== id),
      }).catch((error) =>
        alert({ title: t('تعذّر الحذف', 'Could not delete'), message: getApiError(error) }),
      );
    },
  };
}
