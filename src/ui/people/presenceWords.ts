import { dateFormat } from '@/core/dates';
import type { PresenceEntry } from '@/core/live/presence';
import { AR_UNITS, arabicCount, isAr } from '@/core/words';

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;
/** Older than this, a person was last seen on a date. */
const COUNTED_DAYS = 7;

/** The line that tells whether a person can be reached; null when nothing is known. */
export function presenceLabel(
  presence: PresenceEntry | null | undefined,
  now: number,
  ar: boolean = isAr,
): string | null {
  if (!presence) return null;
  if (presence.online) return ar ? 'متصل الآن' : 'Online now';
  const lastSeen = presence.lastSeenAt && formatLastSeen(presence.lastSeenAt, now, ar);
  if (!lastSeen) return null;
  return ar ? `آخر ظهور ${lastSeen}` : `Last seen ${lastSeen}`;
}

/** Empty when the time can't be read. */
export function formatLastSeen(lastSeenAt: string, now: number, ar: boolean = isAr): string {
  const moment = Date.parse(lastSeenAt);
  if (Number.isNaN(moment)) return '';

  const minutes = Math.floor((now - moment) / MINUTE_MS);
  if (minutes < 1) return ar ? 'الآن' : 'just now';
  if (minutes < 60) {
    return ar ? `منذ ${arabicCount(minutes, AR_UNITS.minute)}` : `${minutes} min ago`;
  }
  const hours = Math.floor(minutes / 60);
  if (hours < 24) {
    if (ar) return `منذ ${arabicCount(hours, AR_UNITS.hour)}`;
    return hours === 1 ? '1 hour ago' : `${hours} hours ago`;
  }
  // Rounded, as the days at a change of the clocks have 23 or 25 hours.
  const days = Math.max(1, Math.round((startOfDay(now) - startOfDay(moment)) / DAY_MS));
  if (days === 1) return ar ? 'أمس' : 'yesterday';
  if (days <= COUNTED_DAYS) {
    return ar ? `منذ ${arabicCount(days, AR_UNITS.day)}` : `${days} days ago`;
  }
  const sameYear = new Date(moment).getFullYear() === new Date(now).getFullYear();
  return (sameYear ? dayAndMonth : dayMonthAndYear)(moment, ar);
}

const dayAndMonth = dateFormat({ day: 'numeric', month: 'short' });
const dayMonthAndYear = dateFormat({ day: 'numeric', month: 'short', year: 'numeric' });

function startOfDay(time: number): number {
  return new Date(time).setHours(0, 0, 0, 0);
}
