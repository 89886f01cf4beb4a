import { useEffect } from 'react';
import { create } from 'zustand';
import { unlessGone } from '@/core/api/errorBody';
import { favoritesApi } from '@/core/api/favoritesApi';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { lateOutcome } from '@/core/reads/lateOutcome';
import type { Reading } from '@/core/reads/readValue';
import { writeRead } from '@/core/reads/serverRead';
import { runOnce, underWay, useUnderWay } from '@/core/reads/underWay';
import type { Favorite, FavoriteTarget } from '@/core/records/services';
import { useAuthStore } from '@/core/session/authStore';

/** Stands in place of the favourite's id while the server is asked for one. */
const PENDING = '__pending__';

type FavoritesSlice = {
  /** From the id of a service, seller or project to the id of its favourite. */
  byTargetId: ReadonlyMap<string, string>;
  loaded: boolean;
  loading: boolean;
};

type FavoritesState = Record<FavoriteTarget, FavoritesSlice> & {
  loadIndex(type: FavoriteTarget): Promise<void>;
  markFavorited(type: FavoriteTarget, targetId: string, favoriteId: string): void;
  markUnfavorited(type: FavoriteTarget, targetId: string): void;
  clear(): void;
};

const emptySlices = (): Record<FavoriteTarget, FavoritesSlice> => ({
  service: { byTargetId: new Map(), loaded: false, loading: false },
  freelancer: { byTargetId: new Map(), loaded: false, loading: false },
  job: { byTargetId: new Map(), loaded: false, loading: false },
});

const noTargets = (): Record<FavoriteTarget, Set<string>> => ({
  service: new Set(),
  freelancer: new Set(),
  job: new Set(),
});

/** Hearts that moved while the list was on its way: they know better than its answer. */
let movedSinceLoad = noTargets();

/** Which hearts are filled, on every screen, for the person who is signed in. */
export const useFavoritesStore = create<FavoritesState>()((set, get) => {
  const mark = (type: FavoriteTarget, targetId: string, favoriteId: string | null) => {
    const byTargetId = new Map(get()[type].byTargetId);
    if (favoriteId === null) byTargetId.delete(targetId);
    else byTargetId.set(targetId, favoriteId);
    movedSinceLoad[type].add(targetId);
    set({ [type]: { ...get()[type], byTargetId } });
  };

  return {
    ...emptySlices(),

    async loadIndex(type) {
      if (get()[type].loading || get()[type].loaded) return;
      set({ [type]: { ...get()[type], loading: true } });
      const isAtWork = (targetId: string) => underWay(heartKey(type, targetId)) !== undefined;
      movedSinceLoad[type] = new Set([...movedSinceLoad[type]].filter(isAtWork));
      const session = sessionNumber();
      try {
        const favorites = await favoritesApi.list(type);
        if (session !== sessionNumber()) return;
        const byTargetId = new Map(favorites.map(({ target_id, id }) => [target_id, id]));
        for (const targetId of movedSinceLoad[type]) {
          const favoriteId = get()[type].byTargetId.get(targetId);
          if (favoriteId === undefined) byTargetId.delete(targetId);
          else byTargetId.set(targetId, favoriteId);
        }
        set({ [type]: { byTargetId, loaded: true, loading: false } });
      } catch {
        if (session !== sessionNumber()) return;
        set({ [type]: { ...get()[type], loading: false } });
      }
    },

    markFavorited: mark,
    markUnfavorited: (type, targetId) => mark(type, targetId, null),

    clear() {
      movedSinceLoad = noTargets();
      set(emptySlices());
    },
  };
});

onSessionEnd(() => useFavoritesStore.getState().clear());

/** For screens with hearts: reads them in once there is somebody whose they are. */
export function useFavoritesIndex(type: FavoriteTarget): void {
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  useEffect(() => {
    if (signedIn) void useFavoritesStore.getState().loadIndex(type);
  }, [signedIn, type]);
}

export function useFavoriteId(type: FavoriteTarget, targetId: string): string | null {
  return useFavoritesStore((state) => state[type].byTargetId.get(targetId) ?? null);
}

/** The saved things of one kind, for the screen that lists them; each heart writes to it. */
export const favoritesKey = (type: FavoriteTarget) => `favorite-${type}s`;

export const favoritesReading = (type: FavoriteTarget): Reading<Favorite[]> => ({
  async ask(_held, mode) {
    const favorites = await favoritesApi.list(type, { fresh: mode === 'refresh' });
    return favorites.filter(hasTarget);
  },
});

/** A thing that is gone leaves its favourite behind, with nothing to show. */
function hasTarget({ target_type, service, job, freelancer }: Favorite): boolean {
  if (target_type === 'service') return Boolean(service);
  return Boolean(target_type === 'job' ? job : freelancer);
}

const heartKey = (type: FavoriteTarget, targetId: string) => `heart:${type}:${targetId}`;

export const useHeartAtWork = (type: FavoriteTarget, targetId: string): boolean =>
  useUnderWay(heartKey(type, targetId)) !== undefined;

/**
 * A press on a heart. One change at a time, whichever screen it is pressed on: a press that comes
 * before the server has answered the last one does nothing.
 */
export async function toggleFavorite(type: FavoriteTarget, targetId: string): Promise<void> {
  const favoriteId = useFavoritesStore.getState()[type].byTargetId.get(targetId);
  if (favoriteId !== undefined) return removeFavorite(type, targetId, favoriteId);
  const isOf = (one: Favorite) => one.target_id === targetId;
  await moveHeart(type, targetId, { from: null, to: PENDING }, async () => {
    const { answer, value } = await writeRead<Favorite[], Favorite>(
      favoritesKey(type),
      favoritesReading(type),
      () => favoritesApi.add({ target_type: type, target_id: targetId }),
      { show: (held) => held, isDone: (fresh) => fresh.some(isOf) },
    );
    return (answer ?? value?.find(isOf))?.id ?? null;
  });
}

export function removeFavorite(
  type: FavoriteTarget,
  targetId: string,
  favoriteId: string,
): Promise<void> {
  return moveHeart(type, targetId, { from: favoriteId, to: null }, async () => {
    await writeRead<Favorite[], void>(
      favoritesKey(type),
      favoritesReading(type),
      () => favoritesApi.remove(favoriteId).catch(unlessGone),
      {
        atOnce: true,
        show: (held) => held.filter(({ id }) => id !== favoriteId),
        isDone: (fresh) => fresh.every(({ id }) => id !== favoriteId),
      },
    );
    return null;
  });
}

/**
 * Moves a heart at once, then asks the server. When that fails the heart goes back and the failure
 * is thrown. What comes after the person has signed out is nobody's matter any more.
 */
async function moveHeart(
  type: FavoriteTarget,
  targetId: string,
  { from, to }: { from: string | null; to: string | null },
  askServer: () => Promise<string | null>,
): Promise<void> {
  const key = heartKey(type, targetId);
  if (underWay(key)) return;
  const session = sessionNumber();
  const mark = (favoriteId: string | null) => {
    const { markFavorited, markUnfavorited } = useFavoritesStore.getState();
    if (favoriteId === null) markUnfavorited(type, targetId);
    else markFavorited(type, targetId, favoriteId);
  };
  mark(to);
  try {
    const settled = await runOnce(key, askServer);
    if (session === sessionNumber()) mark(settled);
  } catch (failure) {
    if (session !== sessionNumber()) return;
    mark(from);
    // Nobody could tell for a while: the heart follows once the line is back.
    void lateOutcome(failure).then((isDone) => {
      if (isDone && session === sessionNumber()) reloadIndex(type);
    });
    throw failure;
  }
}

function reloadIndex(type: FavoriteTarget): void {
  useFavoritesStore.setState((all) => ({ [type]: { ...all[type], loaded: false } }));
  void useFavoritesStore.getState().loadIndex(type);
}
