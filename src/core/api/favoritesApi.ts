import { cachedRead, READ_KEYS } from '../reads/readCache';
import type { Favorite, FavoriteTarget } from '../records/services';
import { api, bodyOf } from './client';
import { path } from './path';

const LIST_REUSE_MS = 20_000;
/** Hearts beyond these are never read. */
const LIST_SIZE = 100;

export const favoritesApi = {
  list: (type: FavoriteTarget, { fresh = false }: { fresh?: boolean } = {}): Promise<Favorite[]> =>
    cachedRead(
      `${READ_KEYS.favorites}${type}`,
      async () =>
        (
          await api.get<{ data?: Favorite[] }>('/favorites', {
            params: { type, page: 1, page_size: LIST_SIZE },
          })
        ).data.data ?? [],
      { ttlMs: LIST_REUSE_MS, fresh },
    ),
  add: (target: { target_type: FavoriteTarget; target_id: string }) =>
    bodyOf(api.post<Favorite>('/favorites', target)),
  remove: async (favoriteId: string): Promise<void> => {
    await api.delete(path`/favorites/${favoriteId}`);
  },
};
