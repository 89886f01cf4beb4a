import { systemApi } from '@/core/api/systemApi';
import { useServerRead } from '@/core/reads/serverRead';
import { deviceValue } from '@/device/deviceValue';
import type { KnownAnnouncement } from './announcementRules';

export const ANNOUNCEMENT_READ = 'home.system-banner';
const dismissed = deviceValue('nuvel.system_banner_dismissed', String);
const NOTHING: KnownAnnouncement = { data: null, dismissedAt: null };

function useAnnouncementRead() {
  const read = useServerRead<KnownAnnouncement>(ANNOUNCEMENT_READ, {
    async ask() {
      const [data, dismissedAt] = await Promise.all([
        systemApi.getAnnouncement(),
        dismissed.read(),
      ]);
      return { data, dismissedAt };
    },
    keptMs: Number.POSITIVE_INFINITY,
  });
  return { ...read, settled: read.value !== undefined || read.error !== null };
}

/** Whether it is known if there is one, or the server could not be asked. */
export const useAnnouncementSettled = () => useAnnouncementRead().settled;

export function useAnnouncement() {
  const { value: known = NOTHING, settled, write } = useAnnouncementRead();

  const dismiss = () => {
    const dismissedAt = known.data?.updated_at;
    if (!dismissedAt) return;
    void write(() => dismissed.write(dismissedAt), {
      atOnce: true,
      show: (held) => ({ ...held, dismissedAt }),
    });
  };
  return { known, settled, dismiss };
}
