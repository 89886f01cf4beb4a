import { deleteSecret, getSecret, isStoreShared, setSecret } from '@/device/secureStore';
import type { TokenGrant } from '../records/account';

export const SECURE_KEYS = {
  ACCESS_TOKEN: 'nuvel.access_token',
  REFRESH_TOKEN: 'nuvel.refresh_token',
} as const;

// Writes land in the order in which they were asked for, and a read sees all that came before it.
// So whoever ends or replaces a session has the last word over a refresh that is still storing.
let lastWrite: Promise<unknown> = Promise.resolve();

function inOrder<T>(write: () => Promise<T>): Promise<T> {
  const done = lastWrite.then(write);
  lastWrite = done.catch(() => undefined);
  return done;
}

/** What the key store holds: each read of it costs a phone many milliseconds, and every call needs one. */
const held = new Map<string, Promise<string | null>>();

export async function getSecureItem(service: string): Promise<string | null> {
  await (service === SECURE_KEYS.REFRESH_TOKEN ? inOrder(followOtherWindows) : lastWrite);
  return readHeld(service);
}

function readHeld(service: string): Promise<string | null> {
  const known = held.get(service);
  if (known) return known;
  const read = getSecret(service);
  held.set(service, read);
  read.catch(() => held.delete(service));
  return read;
}

/**
 * A refresh token is good for one renewal, and the windows of one browser share their store: so the
 * pair that was stored last counts, whichever of them did it. False when that is somebody else's, or
 * gone: this window then has none, and theirs is none of its business. To be called in order.
 */
async function followOtherWindows(): Promise<boolean> {
  if (!isStoreShared) return true;
  const own = await readHeld(SECURE_KEYS.ACCESS_TOKEN);
  const [access, refresh] = await Promise.all([
    getSecret(SECURE_KEYS.ACCESS_TOKEN),
    getSecret(SECURE_KEYS.REFRESH_TOKEN),
  ]);
  const isOwn = access === own || isSamePerson(access, own);
  held.set(SECURE_KEYS.ACCESS_TOKEN, Promise.resolve(isOwn ? access : null));
  held.set(SECURE_KEYS.REFRESH_TOKEN, Promise.resolve(isOwn ? refresh : null));
  return isOwn;
}

/** Null deletes the entry. To be called in order. */
async function write(service: string, value: string | null): Promise<void> {
  try {
    await (value === null ? deleteSecret(service) : setSecret(service, value));
    held.set(service, Promise.resolve(value));
  } catch (failure) {
    held.delete(service);
    throw failure;
  }
}

export function setSecureItem(service: string, value: string): Promise<void> {
  return inOrder(() => write(service, value));
}

export function deleteSecureItem(service: string): Promise<void> {
  return inOrder(() => write(service, null));
}

/** The refresh token goes first: an app that is killed in between can still get a new pair with it. */
export async function persistTokens({ access_token, refresh_token }: TokenGrant): Promise<void> {
  await Promise.all([
    setSecureItem(SECURE_KEYS.REFRESH_TOKEN, refresh_token),
    setSecureItem(SECURE_KEYS.ACCESS_TOKEN, access_token),
  ]);
}

/** Never fails: a token that can't be deleted is overwritten by the next sign-in. */
export function deleteTokens(): Promise<void> {
  return inOrder(async () => {
    if (!(await followOtherWindows())) return;
    await Promise.allSettled(Object.values(SECURE_KEYS).map((service) => write(service, null)));
  }).catch(() => undefined);
}

/** Puts the pair away under another name, before anything that is asked for afterwards. */
export function copyTokens(service: string): Promise<void> {
  return inOrder(async () => {
    await followOtherWindows();
    const refresh_token = await readHeld(SECURE_KEYS.REFRESH_TOKEN);
    if (!refresh_token) return;
    const access_token = (await readHeld(SECURE_KEYS.ACCESS_TOKEN)) ?? '';
    await write(service, JSON.stringify({ access_token, refresh_token } satisfies TokenGrant));
  });
}

/** What an access token says of itself; nothing when it can't be read. */
function claimsOf(token: string): { exp?: unknown; sub?: unknown } {
  const [, payload, signature, ...rest] = token.split('.');
  if (payload === undefined || signature === undefined || rest.length > 0) return {};
  try {
    return JSON.parse(atob(payload.replace(/-/g, '+').replace(/_/g, '/'))) ?? {};
  } catch {
    return {};
  }
}

function isSamePerson(one: string | null, other: string | null): boolean {
  const { sub } = claimsOf(one ?? '');
  return sub !== undefined && sub === claimsOf(other ?? '').sub;
}

/** Seconds until the token expires (negative afterwards), or null when it does not say. */
export function accessTokenTtlSeconds(token: string, now: number = Date.now()): number | null {
  const { exp } = claimsOf(token);
  return typeof exp === 'number' ? exp - now / 1000 : null;
}

export async function getAccessTokenTtlSeconds(): Promise<number | null> {
  try {
    const token = await getSecureItem(SECURE_KEYS.ACCESS_TOKEN);
    return token ? accessTokenTtlSeconds(token) : null;
  } catch {
    return null;
  }
}
