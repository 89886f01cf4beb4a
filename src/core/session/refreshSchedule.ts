import { reconnectWs } from '../live/wsClient';
import { refreshSession } from './tokenRefresh';
import { getAccessTokenTtlSeconds, getSecureItem, SECURE_KEYS } from './tokenStore';

/** How long before its end a token is replaced. */
const REFRESH_LEAD_S = 300;
const SHORTEST_DELAY_S = 60;
/** For a token that does not say when it ends, or whose end a phone with a wrong clock sees behind it. */
const DEFAULT_DELAY_S = 1500;
const RETRY_DELAY_MS = 30_000;
/** Longer timers fire at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

let timer: ReturnType<typeof setTimeout> | undefined;
/** The schedule in force; a step of an older one does nothing more. */
let newest = 0;

export function stopRefreshSchedule(): void {
  newest += 1;
  clearTimeout(timer);
}

/** Replaces the access token shortly before it ends, again and again. */
export async function scheduleRefresh(): Promise<void> {
  stopRefreshSchedule();
  const schedule = newest;
  const ttl = await getAccessTokenTtlSeconds();
  if (schedule !== newest) return;
  const delay =
    ttl === null || ttl <= 0 ? DEFAULT_DELAY_S : Math.max(ttl - REFRESH_LEAD_S, SHORTEST_DELAY_S);
  timer = setTimeout(
    () => {
      renew(schedule).catch(() => {
        if (schedule !== newest) return;
        timer = setTimeout(() => renew(schedule).catch(() => undefined), RETRY_DELAY_MS);
      });
    },
    Math.min(delay * 1000, LONGEST_TIMER_MS),
  );
}

async function renew(schedule: number): Promise<void> {
  if (!(await getSecureItem(SECURE_KEYS.REFRESH_TOKEN))) return;
  await refreshSession();
  if (schedule !== newest) return;
  void reconnectWs();
  await scheduleRefresh();
}
