import { getItems, removeItem, setItem } from '@/device/keyValue';

export const RESEND_GAP_SECONDS = 300;
export const RESENDS_PER_HOUR = 3;
export const RESENDS_PER_DAY = 6;

const SECOND_MS = 1000;
const HOUR_MS = 3600 * SECOND_MS;
const DAY_MS = 24 * HOUR_MS;

/** The log belongs to the device, whoever is signed in. */
const LOG_KEY = 'nuvel.verifyResendLog';
/** Where earlier versions of the app kept the last resend alone. */
const LAST_RESEND_KEY = 'nuvel.verifyResendAt';

export interface ResendState {
  /** Whole seconds until the next resend is allowed; 0 when it is allowed now. */
  wait: number;
  /** Resends within the last 24 hours. */
  today: number;
}

/** The times of the resends that are known; none when the device can't tell. */
export async function readResendHistory(): Promise<number[]> {
  try {
    const stored = await getItems([LOG_KEY, LAST_RESEND_KEY]);
    const log: unknown = JSON.parse(stored[LOG_KEY] || '[]');
    const times = Array.isArray(log) ? log.map(Number) : [];
    const last = Number(stored[LAST_RESEND_KEY]);
    if (!times.includes(last)) times.push(last);
    return times.filter((time) => Number.isFinite(time) && time > 0);
  } catch {
    return [];
  }
}

/** Never sooner than the gap after the last one, and never more than the hour and the day allow. */
export function secondsUntilNextResend(history: readonly number[], now: number): number {
  const newestFirst = history
    .filter((time) => time <= now && now - time < DAY_MS)
    .sort((a, b) => b - a);
  const freeAt = (count: number, windowMs: number) => {
    const oldestThatCounts = newestFirst[count - 1];
    return oldestThatCounts === undefined ? now : oldestThatCounts + windowMs;
  };
  const allowedAt = Math.max(
    now,
    freeAt(1, RESEND_GAP_SECONDS * SECOND_MS),
    freeAt(RESENDS_PER_HOUR, HOUR_MS),
    freeAt(RESENDS_PER_DAY, DAY_MS),
  );
  return Math.ceil((allowedAt - now) / SECOND_MS);
}

const withinDay = (history: readonly number[], now: number) =>
  history.filter((time) => now - time < DAY_MS);

export async function loadResendState(now = Date.now()): Promise<ResendState> {
  const history = await readResendHistory();
  return { wait: secondsUntilNextResend(history, now), today: withinDay(history, now).length };
}

/** Counts a mail that went out; a device that can't store it still gets the new wait. */
export async function recordResend(now = Date.now()): Promise<ResendState> {
  const log = [...withinDay(await readResendHistory(), now), now];
  try {
    await setItem(LOG_KEY, JSON.stringify(log));
    await removeItem(LAST_RESEND_KEY);
  } catch {
    // The next opening then counts from what is stored.
  }
  return { wait: secondsUntilNextResend(log, now), today: log.length };
}

/** "5:00" or "1:00:00", in Latin digits in both languages. */
export function formatResendWait(seconds: number): string {
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  const tail = twoDigits(seconds % 60);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${tail}` : `${minutes}:${tail}`;
}
