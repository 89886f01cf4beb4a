import { useEffect, useState } from 'react';
import { systemApi } from '@/core/api/systemApi';
import { listenAppForeground } from '@/core/appForeground';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { useLastKnown } from '@/core/live/lastKnown';
import { getItem, setItem } from '@/device/keyValue';
import { useRaceGuard } from '@/ui/lists/raceGuard';
import type { KnownAnnouncement } from './announcementRules';

/** The least time away after which the announcement is checked again. */
export const ANNOUNCEMENT_FOREGROUND_MS = 60_000;
const DISMISSED_KEY = 'nuvel.system_banner_dismissed';
const NOTHING: KnownAnnouncement = { data: null, dismissedAt: null };

export function useAnnouncement(refreshKey: number) {
  const { value: known, set } = useLastKnown('home.system-banner', NOTHING);
  const [absences, setAbsences] = useState(0);
  const loads = useRaceGuard();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the two loads again
  useEffect(() => {
    const ticket = loads.begin();
    const askedIn = listSnapshotGeneration();
    Promise.all([systemApi.getAnnouncement(), getItem(DISMISSED_KEY).catch(() => null)]).then(
      ([data, dismissedAt]) => loads.isCurrent(ticket) && set({ data, dismissedAt }, askedIn),
      () => {},
    );
    return () => {
      loads.begin();
    };
  }, [refreshKey, absences]);

  useEffect(
    () =>
      listenAppForeground((awayMs) => {
        if (awayMs >= ANNOUNCEMENT_FOREGROUND_MS) setAbsences((count) => count + 1);
      }),
    [],
  );

  const dismiss = () => {
    const { data } = known;
    if (!data) return;
    // A load on its way has read the device before this.
    loads.begin();
    set({ data, dismissedAt: data.updated_at }, listSnapshotGeneration());
    setItem(DISMISSED_KEY, data.updated_at).catch(() => {});
  };
  return { known, dismiss };
}
