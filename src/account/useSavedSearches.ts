import { useEffect, useEffectEvent, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import type { SavedSearch } from '@/core/records/services';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { savedSearchesApi } from '@/discover/browse/savedSearches';
import { useRaceGuard } from '@/ui/lists/raceGuard';

export function useSavedSearches() {
  const [searches, setSearches] = useState<SavedSearch[]>([]);
  const [loading, setLoading] = useState<'initial' | 'refresh' | null>('initial');
  const [message, setMessage] = useState<string | null>(null);
  const guard = useRaceGuard();

  const load = async (kind: 'initial' | 'refresh') => {
    const ticket = guard.begin();
    setLoading(kind);
    setMessage(null);
    try {
      const answer = await savedSearchesApi.list();
      if (guard.isCurrent(ticket)) setSearches(answer);
    } catch (error) {
      if (guard.isCurrent(ticket)) setMessage(getApiError(error));
    }
    if (guard.isCurrent(ticket)) setLoading(null);
  };
  const loadFirst = useEffectEvent(() => void load('initial'));
  useEffect(() => loadFirst(), []);

  return {
    searches,
    loading,
    message,
    retry: () => void load('initial'),
    refresh: () => void load('refresh'),

    /** Turns a search's daily e-mail on or off. */
    async toggle({ id }: SavedSearch, is_active: boolean): Promise<void> {
      try {
        const updated = await savedSearchesApi.update(id, { is_active });
        setSearches((held) => held.map((one) => (one.id === id ? updated : one)));
      } catch (error) {
        alert({ title: t('تعذّر الحفظ', 'Could not save'), message: getApiError(error) });
      }
    },

    async remove({ id }: SavedSearch): Promise<void> {
      try {
        await savedSearchesApi.remove(id);
        setSearches((held) => held.filter((one) => one.id !== id));
      } catch (error) {
        alert({ title: t('تعذّر الحذف', 'Could not delete'), message: getApiError(error) });
      }
    },
  };
}
