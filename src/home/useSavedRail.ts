import { useEffect, useState } from 'react';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { recallLastKnown, useLastKnown } from '@/core/live/lastKnown';
import { useAuthStore } from '@/core/session/authStore';
import {
  isSavedContentLoaded,
  peekSavedRail,
  preloadSavedContent,
  type RailItem,
  type SavedRail,
  savedContentGeneration,
  savedViewerFor,
  saveRail,
} from './savedRails';

/** Notes the session in which something is asked, for the answer to be measured against. */
export function askedNow() {
  return { saved: savedContentGeneration(), known: listSnapshotGeneration() };
}
type Asked = ReturnType<typeof askedNow>;

export function useRailViewer(): string {
  return useAuthStore((state) => savedViewerFor(state.user?.id));
}

/** Items that the server tells the same of stay the same objects: their cards are not drawn anew. */
function keepUnchanged<T>(items: T[], shown: readonly T[] | null): T[] {
  const known = new Map(shown?.map((item) => [JSON.stringify(item), item]));
  return items.map((item) => known.get(JSON.stringify(item)) ?? item);
}

/** A rail's last live answer, else the copy saved for this viewer, else null: nothing to draw yet. */
export function useSavedRail<R extends SavedRail>(rail: R) {
  type Items = RailItem<R>[];
  const viewer = useRailViewer();
  const { value, known, set } = useLastKnown<Items | null>(rail, null);
  const [peeked, setPeeked] = useState<{ viewer: string; items: Items | undefined }>(() => ({
    viewer,
    items: known ? undefined : peekSavedRail(rail, viewer),
  }));

  useEffect(() => {
    if (known || isSavedContentLoaded()) return;
    let awaited = true;
    void preloadSavedContent().then(() => {
      if (awaited) setPeeked({ viewer, items: peekSavedRail(rail, viewer) });
    });
    return () => {
      awaited = false;
    };
  }, [rail, viewer, known]);

  const saved = peeked.viewer === viewer ? peeked.items : undefined;
  const shown = known ? value : (saved ?? null);
  return {
    items: shown,
    /** Shows and saves a live answer, unless the session in which it was asked for has ended. */
    setFresh(items: Items, asked: Asked = askedNow()): void {
      set(keepUnchanged<RailItem<R>>(items, shown), asked.known);
      saveRail(rail, viewer, items, asked.saved);
    },
    /** Without anything to show, the rail is empty from now on. */
    async setFailed(asked: Asked = askedNow()): Promise<void> {
      await preloadSavedContent();
      const shown = recallLastKnown(rail) ?? peekSavedRail(rail, viewer);
      if (!shown) set([], asked.known);
    },
  };
}
