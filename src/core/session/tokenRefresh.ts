import axios from 'axios';
import { inTurn } from '@/device/secureStore';
import { APP_HEADERS } from '../api/appHeaders';
import { isForeignPage } from '../api/errorBody';
import { API_BASE } from '../config';
import { onSessionEnd, sessionNumber } from '../personalMemory';
import type { TokenGrant } from '../records/account';
import { withTimeout } from '../timeout';
import { accessTokenTtlSeconds, getSecureItem, persistTokens, SECURE_KEYS } from './tokenStore';

const REFRESH_TIMEOUT_MS = 30_000;
/** A token that ends sooner may have ended by the time it arrives. */
const LEAST_TTL_S = 30;
/** Longest wait of calls for new tokens: on a line that swallows everything they go as they are. */
const CALLS_WAIT_MS = 8000;
const UNUSABLE = 'unusable_refresh_answer';
/** Longest wait of a restart for a refresh that is under way. */
const RESTART_WAIT_MS = 3000;
/** A restart that has not come by then never will, and the app goes on. */
const RESTART_PATIENCE_MS = 10_000;

let running: Promise<void> | null = null;
/** Settles with it, or when the calls have waited long enough. */
let awaited: Promise<void> | null = null;
let restart: Promise<void> | null = null;
/** A token that seemed to be ending when it came: this phone's clock is wrong, and can't time it. */
let untimed: string | null = null;

onSessionEnd(() => {
  running = null;
});

/** Gets a new pair of tokens; whoever asks while that runs shares it. */
export function refreshSession(): Promise<void> {
  if (running) return running;
  const refresh = replaceTokens().finally(() => {
    if (running === refresh) running = null;
  });
  running = refresh;
  awaited = withTimeout(refresh, CALLS_WAIT_MS).catch(() => undefined);
  return refresh;
}

/**
 * The access token for a call, replaced before it ends: with one that has ended, what is open to all
 * is answered as to a guest, and nothing tells that it was.
 */
export async function currentToken(): Promise<string | null> {
  // The first call after a long time away gets lost more easily than those that follow it.
  for (let tries = 0; tries < 2; tries += 1) {
    const token = await storedToken();
    if (token === null || !isEnding(token)) return token;
    // To a wrong clock it always seems to be: such calls only wait for a renewal that runs anyway.
    if (token !== untimed) refreshSession().catch(() => undefined);
    await awaited;
  }
  return storedToken();
}

/** A store that can't be read must not keep anybody from what is open to all. */
const storedToken = () => getSecureItem(SECURE_KEYS.ACCESS_TOKEN).catch(() => null);

const isEnding = (token: string) => (accessTokenTtlSeconds(token) ?? Infinity) <= LEAST_TTL_S;

async function replaceTokens(): Promise<void> {
  const session = sessionNumber();
  const isOver = () => session !== sessionNumber();
  await restart;
  try {
    await inTurn(async () => {
      const refreshToken = isOver() ? null : await getSecureItem(SECURE_KEYS.REFRESH_TOKEN);
      if (!refreshToken) throw new Error('no_refresh_token');
      const grant = await requestTokens(refreshToken);
      // Another window may have signed out meanwhile, or somebody else in.
      const isSignedIn = await getSecureItem(SECURE_KEYS.REFRESH_TOKEN);
      if (!isSignedIn || isOver()) return;
      await persistTokens(grant);
      if (isEnding(grant.access_token)) untimed = grant.access_token;
    });
  } catch (failure) {
    if (!isOver()) throw failure;
  }
  if (isOver()) throw new Error('session_ended');
}

/** A bare call: nothing of the shared client's care applies to it. */
export async function requestTokens(refreshToken: string): Promise<TokenGrant> {
  const { data } = await axios
    .post<Partial<TokenGrant> | undefined>(
      `${API_BASE}/auth/refresh`,
      { refresh_token: refreshToken },
      { headers: APP_HEADERS, timeout: REFRESH_TIMEOUT_MS },
    )
    .catch((failure: unknown) => {
      throw isForeignPage(failure) ? new Error(UNUSABLE) : failure;
    });
  // Such as a hotel's sign-in page with status 200: the stored pair is worth more than that.
  if (!data?.access_token || !data.refresh_token) throw new Error(UNUSABLE);
  return data as TokenGrant;
}

/**
 * Every restart that the app makes by itself goes through here. In the middle of a refresh it would
 * lose the new tokens, and the old ones are used up.
 */
export async function restartBetweenRefreshes(begin: () => Promise<void>): Promise<void> {
  let goOn = () => {};
  const underWay = running;
  restart = new Promise((resolve) => {
    goOn = resolve;
  });
  try {
    if (underWay) await withTimeout(underWay, RESTART_WAIT_MS).catch(() => undefined);
    await begin();
    setTimeout(goOn, RESTART_PATIENCE_MS);
  } catch (failure) {
    goOn();
    throw failure;
  }
}
