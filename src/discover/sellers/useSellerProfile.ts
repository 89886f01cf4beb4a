import { useEffect, useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { portfolioApi } from '@/core/api/portfolioApi';
import { usersApi } from '@/core/api/usersApi';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { useLastKnown } from '@/core/live/lastKnown';
import type { FreelancerProfile } from '@/core/records/account';
import type { PortfolioItem } from '@/core/records/people';
import { useReconnectRefetch } from '@/core/useReconnectRefetch';
import { useRaceGuard } from '@/ui/lists/raceGuard';

const REMEMBERED_MS = 600_000;

export type SellerPage = { profile: FreelancerProfile; portfolio: PortfolioItem[] };

/** A person's public page: at once when it was seen minutes ago, and always asked for anew. */
export function useSellerProfile(username: string) {
  const held = useLastKnown<SellerPage | null>(`seller-profile:${username}`, null, REMEMBERED_MS);
  const page = held.value;
  const race = useRaceGuard();
  const [loading, setLoading] = useState(page === null);
  const [error, setError] = useState<string | null>(null);
  const [refreshing, setRefreshing] = useState(false);
  /** Rises with each pull: the sections with loads of their own start over. */
  const [refreshes, setRefreshes] = useState(0);

  const shownPortfolio = useRef<PortfolioItem[]>([]);
  useEffect(() => {
    shownPortfolio.current = page?.portfolio ?? [];
  }, [page]);

  const load = async () => {
    const askedIn = listSnapshotGeneration();
    const [profile, portfolio] = await Promise.all([
      usersApi.getFreelancerProfile(username),
      portfolioApi.listByUsername(username).catch(() => null),
    ]);
    // Works that are on screen don't vanish because they could not be asked for again.
    if (profile) held.set({ profile, portfolio: portfolio ?? shownPortfolio.current }, askedIn);
  };

  const loadFully = async () => {
    const ticket = race.begin();
    setLoading(true);
    setError(null);
    const failure = await load().then(
      () => null,
      (cause: unknown) => getApiError(cause),
    );
    if (race.isStale(ticket)) return;
    setError(failure);
    setLoading(false);
  };

  const refresh = async () => {
    setRefreshing(true);
    setRefreshes((count) => count + 1);
    await load().catch(() => {});
    setRefreshing(false);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: one load for each person
  useEffect(() => {
    if (page) load().catch(() => {});
    else void loadFully();
  }, [username]);

  useReconnectRefetch(() => (page ? load().catch(() => {}) : loadFully()));

  return { page, loading, error, refreshing, refreshes, reload: loadFully, refresh };
}
