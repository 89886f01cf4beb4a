import { useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { useServerRead } from '@/core/reads/serverRead';
import type { Favorite, FavoriteTarget } from '@/core/records/services';
import { tellDone } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { favoritesKey, favoritesReading, removeFavorite } from './favoritesStore';

/** What a person has saved, one kind at a time. */
export function useFavorites() {
  const [kind, setKind] = useState<FavoriteTarget>('service');
  const [, run] = useSingleRuns();
  const [removalError, setRemovalError] = useState<string | null>(null);
  const { value, error, refresh, reload, ...read } = useServerRead<Favorite[]>(
    favoritesKey(kind),
    favoritesReading(kind),
  );

  const remove = ({ id, target_type, target_id }: Favorite) =>
    run(id, async () => {
      setRemovalError(null);
      try {
        await removeFavorite(target_type, target_id, id);
        tellDone();
      } catch (failure) {
        setRemovalError(getApiError(failure));
      }
    });

  return {
    ...read,
    kind,
    rows: value ?? [],
    loaded: value !== undefined,
    message: removalError ?? error,
    setKind(next: FavoriteTarget) {
      setRemovalError(null);
      setKind(next);
    },
    refresh() {
      setRemovalError(null);
      refresh();
    },
    retry: reload,
    remove,
  };
}
