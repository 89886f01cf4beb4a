import { useEffect, useState } from 'react';
import { type ServiceSuggestions, servicesApi } from '@/core/api/servicesApi';
import { useRaceGuard } from '@/ui/lists/raceGuard';

export const MIN_SUGGEST_LENGTH = 2;

const NOTHING: ServiceSuggestions = { categories: [], services: [] };

/**
 * Categories and services that fit the typed text. `query` is the text once typing has paused;
 * the last answer stays while the next one is on its way.
 */
export function useServiceSuggestions(text: string, query: string) {
  const [wanted, setWanted] = useState(false);
  const [held, setHeld] = useState({ ...NOTHING, answers: '', failed: false });
  const guard = useRaceGuard();
  const typed = text.trim();
  const open = wanted && typed.length >= MIN_SUGGEST_LENGTH;

  useEffect(() => {
    if (!open || query.length < MIN_SUGGEST_LENGTH) return;
    const ticket = guard.begin();
    servicesApi.suggest(query).then(
      ({ categories, services }) => {
        if (guard.isStale(ticket)) return;
        setHeld({ categories, services, answers: query, failed: false });
      },
      () => {
        if (guard.isStale(ticket)) return;
        setHeld({ ...NOTHING, answers: query, failed: true });
      },
    );
  }, [open, query, guard]);

  return {
    open,
    setOpen: setWanted,
    categories: held.categories,
    services: held.services,
    loading: held.answers !== typed,
    failed: held.failed,
  };
}
