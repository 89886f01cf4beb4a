import { useEffect } from 'react';
import { create } from 'zustand';
import { errorAnswer } from '@/core/api/errorBody';
import { favoritesApi } from '@/core/api/favoritesApi';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { onSessionEnd } from '@/core/personalMemory';
import type { FavoriteTarget } from '@/core/records/services';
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

/** Hearts whose change the server has not answered yet. */
let unanswered = noTargets();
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
      movedSinceLoad[type] = new Set(unanswered[type]);
      const session = listSnapshotGeneration();
      try {
        const favorites = await favoritesApi.list(type);
        if (session !== listSnapshotGeneration()) return;
        const byTargetId = new Map(favorites.map(({ target_id, id }) => [target_id, id]));
        for (const targetId of movedSinceLoad[type]) {
          const favoriteId = get()[type].byTargetId.get(targetId);
          if (favoriteId === undefined) byTargetId.delete(targetId);
          else byTargetId.set(targetId, favoriteId);
        }
        set({ [type]: { byTargetId, loaded: true, loading: false } });
      } catch {
        if (session !== listSnapshotGeneration()) return;
        set({ [type]: { ...get()[type], loading: false } });
      }
    },

    markFavorited: mark,
    markUnfavorited: (type, targetId) => mark(type, targetId, null),

    clear() {
      unanswered = noTargets();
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

/**
 * A press on a heart. One change at a time, whichever screen it is pressed on: a press that comes
 * before the server has answered the last one does nothing.
 */
export async function toggleFavorite(type: FavoriteTarget, targetId: string): Promise<void> {
  if (unanswered[type].has(targetId)) return;
  const favoriteId = useFavoritesStore.getState()[type].byTargetId.get(targetId);
  if (favoriteId !== undefined) return removeFavorite(type, targetId, favoriteId);
  await moveHeart(type, targetId, { from: null, to: PENDING }, async () => {
    const added = await favoritesApi.add({ target_type: type, target_id: targetId });
    return added.id;
  });
}

export function removeFavorite(
  type: FavoriteTarget,
  targetId: string,
  favoriteId: string,
  /** For a list that has to follow. */
  write: (send: () => Promise<void>) => Promise<void> = (send) => send(),
): Promise<void> {
  return moveHeart(type, targetId, { from: favoriteId, to: null }, async () => {
    await write(() =>
      favoritesApi.remove(favoriteId).catch((failure) => {
        // Removed already, perhaps from another phone.
        if (errorAnswer(failure)?.status !== 404) throw failure;
      }),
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
  const session = listSnapshotGeneration();
  const heartsAtWork = unanswered[type];
  const mark = (favoriteId: string | null) => {
    const { markFavorited, markUnfavorited } = useFavoritesStore.getState();
    if (favoriteId === null) markUnfavorited(type, targetId);
    else markFavorited(type, targetId, favoriteId);
  };
  heartsAtWork.add(targetId);
  mark(to);
  try {
    const settled = await askServer();
    if (session === listSnapshotGeneration()) mark(settled);
  } catch (failure) {
    if (session !== listSnapshotGeneration()) return;
    mark(from);
    throw failure;
  } finally {
    heartsAtWork.delete(targetId);
  }
}
