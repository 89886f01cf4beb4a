import { authApi } from '../api/authApi';
import { isRefusal } from '../api/errorBody';
import { isTransientApiError } from '../api/errors';
import { onReconnect } from '../connectivity';
import type { TokenGrant } from '../records/account';
import { withTimeout } from '../timeout';
import { getOrCreateDeviceId } from './deviceId';
import { quietly, sessionNeighbours } from './neighbours';
import { requestTokens } from './tokenRefresh';
import {
  accessTokenTtlSeconds,
  copyTokens,
  deleteSecureItem,
  getSecureItem,
  SECURE_KEYS,
  setSecureItem,
} from './tokenStore';

/** The tokens of a session that its person has left, while the server has not heard of it. */
const GOODBYE_KEY = 'nuvel.goodbye';
/** Longest wait for the push service before the server's turn. */
const PUSH_LIMIT_MS = 3000;
/** A token that ends within this time is renewed for the goodbye. */
const GOODBYE_TTL_S = 10;

/** The goodbye that counts; an older one goes no further. */
let newest = 0;
let stopWaiting: (() => void) | null = null;

/** The first thing of a sign-out, so that neither a dead line nor the app's end undoes it. */
export async function noteGoodbye(): Promise<void> {
  await copyTokens(GOODBYE_KEY).catch(() => undefined);
}

/** Somebody signs in: this phone is theirs now, and an old goodbye would take their pushes off it. */
export async function withdrawGoodbye(): Promise<void> {
  begin();
  await deleteSecureItem(GOODBYE_KEY).catch(() => undefined);
}

/** Whether the app was closed between a person's sign-out and the deletion of their tokens. */
export async function wasCutShort(): Promise<boolean> {
  const left = await readGoodbye();
  if (!left) return false;
  const stored = await getSecureItem(SECURE_KEYS.REFRESH_TOKEN).catch(() => null);
  return stored === left.refresh_token;
}

/** Tells server and push service of a sign-out; again when the line returns, until it worked. */
export async function sayGoodbye(): Promise<void> {
  const isCurrent = begin();
  try {
    await tellServer(isCurrent);
  } catch {
    if (isCurrent()) stopWaiting = onReconnect(() => void sayGoodbye());
  }
}

function begin(): () => boolean {
  stopWaiting?.();
  stopWaiting = null;
  newest += 1;
  const own = newest;
  return () => own === newest;
}

async function tellServer(isCurrent: () => boolean): Promise<void> {
  const noted = await readGoodbye();
  if (!noted || !isCurrent()) return;
  const left = await withLivingToken(noted, isCurrent);
  if (!isCurrent()) return;
  await quietly(() => withTimeout(sessionNeighbours().stopPush(left.access_token), PUSH_LIMIT_MS));
  const deviceId = await getOrCreateDeviceId();
  if (!isCurrent()) return;
  try {
    await authApi.logout(left, deviceId);
  } catch (failure) {
    if (!isFinal(failure)) throw failure;
  }
  if (isCurrent()) await withdrawGoodbye();
}

async function readGoodbye(): Promise<TokenGrant | null> {
  try {
    return JSON.parse((await getSecureItem(GOODBYE_KEY)) ?? 'null');
  } catch {
    return null;
  }
}

/** Without a valid bearer the server would refuse to take this device off its lists. */
async function withLivingToken(noted: TokenGrant, isCurrent: () => boolean): Promise<TokenGrant> {
  const ttl = accessTokenTtlSeconds(noted.access_token);
  if (ttl === null || ttl > GOODBYE_TTL_S) return noted;
  try {
    const renewed = await requestTokens(noted.refresh_token);
    if (isCurrent()) await setSecureItem(GOODBYE_KEY, JSON.stringify(renewed));
    return renewed;
  } catch (failure) {
    if (isFinal(failure)) return noted;
    throw failure;
  }
}

/** An answer that will not change: the server knows nothing of this session any more. */
function isFinal(failure: unknown): boolean {
  return isRefusal(failure) && !isTransientApiError(failure);
}
