import axios from 'axios';
import { inTurn } from '@/device/secureStore';
import { APP_HEADERS } from '../api/appHeaders';
import { isForeignPage } from '../api/errorBody';
import { API_BASE } from '../config';
import { onSessionEnd, sessionNumber } from '../personalMemory';
import type { TokenGrant } from '../records/account';
import { withTimeout } from '../timeout';
import { getSecureItem, persistTokens, SECURE_KEYS } from './tokenStore';

const REFRESH_TIMEOUT_MS = 30_000;
const UNUSABLE = 'unusable_refresh_answer';
/** Longest wait of a restart for a refresh that is under way. */
const RESTART_WAIT_MS = 3000;
/** A restart that has not come by then never will, and the app goes on. */
const RESTART_PATIENCE_MS = 10_000;

let running: Promise<void> | null = null;
let restart: Promise<void> | null = null;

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
  return refresh;
}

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
      if (isSignedIn && !isOver()) await persistTokens(grant);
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
