import { useEffect } from 'react';
import { isLastKnownFresh } from '@/core/live/lastKnown';
import { useReconnectRefetch } from '@/core/useReconnectRefetch';
import { onSellerBlocked } from '@/discover/moderation/blockedSellers';
import { useRaceGuard } from '@/ui/lists/raceGuard';
import type { RailItem, SavedRail } from './savedRails';
import { askedNow, useRailViewer, useSavedRail } from './useSavedRail';

/** A rail's items, asked for again only when the last live answer is older than `freshForMs`. */
export function useRail<R extends SavedRail>(
  rail: R,
  load: () => Promise<RailItem<R>[]>,
  freshForMs?: number,
): RailItem<R>[] | null {
  const viewer = useRailViewer();
  const { items, setFresh, setFailed } = useSavedRail(rail);
  const loads = useRaceGuard();

  const refresh = async () => {
    if (isLastKnownFresh(rail, freshForMs)) return;
    const ticket = loads.begin();
    const asked = askedNow();
    const answer = await load().catch(() => null);
    if (loads.isStale(ticket)) return;
    if (answer) setFresh(answer, asked);
    else void setFailed(asked);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: one load for each viewer
  useEffect(() => {
    void refresh();
    return () => {
      loads.begin();
    };
  }, [rail, viewer]);
  useReconnectRefetch(() => void refresh());

  useEffect(
    () =>
      onSellerBlocked((sellerId) => {
        const others = items?.filter((item) => sellerOf(item) !== sellerId);
        if (others && others.length !== items?.length) setFresh(others);
      }),
    [items, setFresh],
  );
  return items;
}

function sellerOf(item: RailItem<SavedRail>): string | undefined {
  return 'freelancer' in item ? item.freelancer?.id : undefined;
}
