import { onSessionEnd } from '../personalMemory';

export const READ_KEYS = {
  homeSummary: 'users/me/home-summary',
  notificationsUnread: 'notifications/unread-count',
  messagesUnread: 'messages/unread-count',
  announcement: 'system/announcement',
  limits: 'users/me/limits',
  categories: 'services/categories',
  promotions: 'promotions/mine',
  /** The kind of favourite is appended. */
  favorites: 'favorites/',
  ordersBuying: 'orders/buying',
  ordersSelling: 'orders/selling',
} as const;

export type CachedReadOptions = {
  /** How long an answer serves. */
  ttlMs: number;
  /** For how long after that the old answer still serves while a new one is fetched. */
  staleMs?: number;
  /** Always asks the server. */
  fresh?: boolean;
  /** Dropped by every successful write. */
  volatile?: boolean;
};

type CachedValue = { since: Moment; value: unknown; volatile: boolean };
type Moment = { date: number; running: number };
type PendingRead = { promise: Promise<unknown>; volatile: boolean };

const now = (): Moment => ({ date: Date.now(), running: performance.now() });
/** The date may be set back, and the other clock stands still while the phone sleeps: the longer time counts. */
const msSince = ({ date, running }: Moment) =>
  Math.max(Date.now() - date, performance.now() - running);

const values = new Map<string, CachedValue>();
const pending = new Map<string, PendingRead>();
onSessionEnd(() => invalidateReads());

/** Small reads that many screens repeat: callers at one time share a request, later ones its answer. */
export function cachedRead<T>(
  key: string,
  fetch: () => Promise<T>,
  { ttlMs, staleMs = 0, fresh = false, volatile = true }: CachedReadOptions,
): Promise<T> {
  if (fresh) return startRequest(key, fetch, volatile);

  const entry = values.get(key);
  if (entry) {
    const age = msSince(entry.since);
    if (age < ttlMs) return Promise.resolve(entry.value as T);
    if (age < ttlMs + staleMs) {
      if (!pending.has(key)) startRequest(key, fetch, volatile).catch(() => undefined);
      return Promise.resolve(entry.value as T);
    }
  }

  const running = pending.get(key);
  return running ? (running.promise as Promise<T>) : startRequest(key, fetch, volatile);
}

/** Forgets the answers whose key begins so; without a prefix, all. */
export function invalidateReads(prefix = ''): void {
  forget((key) => key.startsWith(prefix));
}

/** What the badges show may have changed: an answer from before would put the old number back. */
export function forgetUnreadCounts(): void {
  invalidateReads(READ_KEYS.homeSummary);
  invalidateReads(READ_KEYS.messagesUnread);
  invalidateReads(READ_KEYS.notificationsUnread);
}

/** A write may have changed what the volatile reads answered. */
export function noteWrite(): void {
  forget((_key, { volatile }) => volatile);
}

function forget(isStale: (key: string, entry: { volatile: boolean }) => boolean): void {
  for (const table of [values, pending]) {
    for (const [key, entry] of table) if (isStale(key, entry)) table.delete(key);
  }
}

function startRequest<T>(key: string, fetch: () => Promise<T>, volatile: boolean): Promise<T> {
  // A read that was forgotten meanwhile still answers its callers, but leaves nothing behind.
  const isCurrent = () => pending.get(key)?.promise === promise;
  const promise: Promise<T> = fetch().then(
    (value) => {
      if (isCurrent()) {
        pending.delete(key);
        values.set(key, { since: now(), value, volatile });
      }
      return value;
    },
    (failure) => {
      if (isCurrent()) pending.delete(key);
      throw failure;
    },
  );
  pending.set(key, { promise, volatile });
  return promise;
}
