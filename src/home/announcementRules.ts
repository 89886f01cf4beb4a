import type { Announcement } from '@/core/api/systemApi';
import type { IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';

/** The last announcement, and the version of the one that was closed last. */
export type KnownAnnouncement = { data: Announcement | null; dismissedAt: string | null };

export type ShownAnnouncement = {
  text: string;
  severity: Announcement['severity'];
  dismissible: boolean;
};

/** What the banner says now; null when there is nothing to say. */
export function shownAnnouncement(
  { data, dismissedAt }: KnownAnnouncement,
  arabic: boolean,
  now: number,
): ShownAnnouncement | null {
  if (data?.is_active !== true) return null;
  if (data.ends_at && Date.parse(data.ends_at) <= now) return null;
  const { message_ar, message_en, updated_at } = data;
  const text = arabic ? message_ar || message_en : message_en || message_ar;
  if (!text) return null;
  const severity = Object.hasOwn(SEVERITY_LOOKS, data.severity) ? data.severity : 'info';
  const dismissible = severity !== 'critical';
  if (dismissible && dismissedAt === updated_at) return null;
  return { text, severity, dismissible };
}

export const SEVERITY_LOOKS: Record<
  Announcement['severity'],
  { icon: IconName; ink: (c: Palette) => string; live: 'assertive' | 'polite' }
> = {
  critical: { icon: 'siren', ink: (c) => c.danger[700], live: 'assertive' },
  warning: { icon: 'warning', ink: (c) => c.warning[700], live: 'polite' },
  info: { icon: 'info', ink: (c) => c.brand[700], live: 'polite' },
};
