import { useEffect, useState } from 'react';
import { isLastKnownFresh } from '@/core/live/lastKnown';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import { useAuthStore } from '@/core/session/authStore';
import { onSellerBlocked } from '@/discover/moderation/blockedSellers';
import { afterHomeDrawn } from '@/shell/state/homeDrawn';
import {
  isSavedContentLoaded,
  peekSavedRail,
  preloadSavedContent,
  type RailItem,
  type SavedRail,
  savedViewerFor,
  saveRail,
} from './savedRails';

/**
 * A rail's last live answer, else the copy saved for this viewer, else null: nothing to draw yet. It
 * is asked for again only when the last live answer is older than `freshForMs`.
 */
export function useRail<R extends SavedRail>(
  rail: R,
  load: () => Promise<RailItem<R>[]>,
  freshForMs?: number,
): RailItem<R>[] | null {
  type Items = RailItem<R>[];
  const viewer = useAuthStore((state) => savedViewerFor(state.user?.id));
  const { value, error, reloadQuietly } = useServerRead<Items>(rail, {
    async ask(held) {
      if (held && isLastKnownFresh(rail, freshForMs)) return held;
      // What is known already is shown first.
      if (held) await afterHomeDrawn(0);
      return load();
    },
    onChange: (items) => saveRail(rail, viewer, items),
    keptMs: Number.POSITIVE_INFINITY,
    start: useSavedCopy(rail, viewer),
  });

  const [firstViewer] = useState(viewer);
  useEffect(() => {
    if (viewer !== firstViewer) reloadQuietly();
  }, [viewer, firstViewer, reloadQuietly]);

  useEffect(
    () =>
      onSellerBlocked((sellerId) =>
        changeRead<Items>(rail, (items) => items.filter((item) => sellerOf(item) !== sellerId)),
      ),
    [rail],
  );
  return value ?? (error === null ? null : []);
}

/** Comes late when the rail is drawn before the device has been read. */
function useSavedCopy<R extends SavedRail>(rail: R, viewer: string): RailItem<R>[] | undefined {
  const peek = () => ({ viewer, items: peekSavedRail(rail, viewer) });
  const [copy, setCopy] = useState(peek);
  useEffect(() => {
    if (isSavedContentLoaded()) return;
    let awaited = true;
    void preloadSavedContent().then(() => {
      if (awaited) setCopy({ viewer, items: peekSavedRail(rail, viewer) });
    });
    return () => {
      awaited = false;
    };
  }, [rail, viewer]);
  return copy.viewer === viewer ? copy.items : undefined;
}

function sellerOf(item: RailItem<SavedRail>): string | undefined {
  return 'freelancer' in item ? item.freelancer?.id : undefined;
}
