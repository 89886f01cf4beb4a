import { useEffect, useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { favoritesApi } from '@/core/api/favoritesApi';
import { listenAppForeground } from '@/core/appForeground';
import type { Favorite, FavoriteTarget } from '@/core/records/services';
import { useTabReturn } from '@/core/tabPlace';
import { useReconnectRefetch } from '@/core/useReconnectRefetch';
import { useRaceGuard } from '@/ui/lists/raceGuard';
import { removeFavorite, useFavoritesStore } from './favoritesStore';

/** A shorter look at another app changes nothing here. */
const AWAY_MS = 2000;

type LoadMode = 'initial' | 'refresh' | 'background';
type Hearts = ReadonlyMap<string, string>;

/** What a person has saved, one kind at a time. */
export function useFavorites() {
  const [kind, setKind] = useState<FavoriteTarget>('service');
  /** A kind that has not been read yet has no entry. */
  const [rows, setRows] = useState<Partial<Record<FavoriteTarget, Favorite[]>>>({});
  const [removed, setRemoved] = useState<ReadonlySet<string>>(new Set());
  const [removing, setRemoving] = useState(false);
  const [busy, setBusy] = useState<'initial' | 'refresh' | null>(null);
  const [message, setMessage] = useState<string | null>(null);
  const foregroundLoads = useRef(0);
  const race = useRaceGuard();
  /** The hearts of each kind as they were when its rows were asked for. */
  const heartsAtLoad = useRef(new Map<FavoriteTarget, Hearts>());

  const load = async (type: FavoriteTarget, mode: LoadMode) => {
    const quiet = mode === 'background';
    if (quiet && foregroundLoads.current > 0) return;
    const ticket = race.begin();
    const hearts = heartsOf(type);
    if (!quiet) {
      foregroundLoads.current += 1;
      setBusy(mode);
      setMessage(null);
    }
    const { answer, failure } = await favoritesApi.list(type, { fresh: mode === 'refresh' }).then(
      (favorites) => ({ answer: favorites, failure: null }),
      (cause: unknown) => ({ answer: null, failure: cause }),
    );
    if (!quiet) foregroundLoads.current -= 1;
    if (race.isStale(ticket)) return;
    setBusy(null);
    if (answer) {
      setRows((held) => ({ ...held, [type]: answer.filter(hasTarget) }));
      setMessage(null);
      heartsAtLoad.current.set(type, hearts);
    } else if (!quiet) {
      setMessage(getApiError(failure));
    }
  };

  /** Hearts pressed on other screens show here as well. */
  const followHearts = () => {
    const moved = heartsAtLoad.current.get(kind) !== heartsOf(kind);
    if (rows[kind] && moved) void load(kind, 'background');
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: only showing another kind starts it
  useEffect(() => {
    if (rows[kind]) followHearts();
    else void load(kind, 'initial');
  }, [kind]);
  useTabReturn(followHearts);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `load` touches refs and setters only
  useEffect(
    () =>
      listenAppForeground((awayMs) => {
        if (awayMs > AWAY_MS) void load(kind, 'background');
      }),
    [kind],
  );

  useReconnectRefetch(() => load(kind, rows[kind] ? 'background' : 'initial'));

  const remove = async (favorite: Favorite) => {
    if (removing) return;
    const { id, target_type, target_id } = favorite;
    setRemoving(true);
    setRemoved((ids) => new Set([...ids, id]));
    try {
      await removeFavorite(target_type, target_id, id);
    } catch (failure) {
      setRemoved((ids) => new Set([...ids].filter((one) => one !== id)));
      setMessage(getApiError(failure));
    }
    setRemoving(false);
  };

  return {
    kind,
    setKind,
    rows: (rows[kind] ?? []).filter(({ id }) => !removed.has(id)),
    loaded: rows[kind] !== undefined,
    loading: busy === 'initial',
    refreshing: busy === 'refresh',
    message,
    refresh: () => void load(kind, 'refresh'),
    retry: () => void load(kind, 'initial'),
    remove,
  };
}

/** A thing that is gone leaves its favourite behind, with nothing to show. */
function hasTarget({ target_type, service, job, freelancer }: Favorite): boolean {
  if (target_type === 'service') return Boolean(service);
  return Boolean(target_type === 'job' ? job : freelancer);
}

function heartsOf(type: FavoriteTarget): Hearts {
  return useFavoritesStore.getState()[type].byTargetId;
}
