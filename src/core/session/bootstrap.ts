import { authApi } from '../api/authApi';
import { refreshSession, sessionEpoch } from '../api/client';
import { setCrashReportUser } from '../crashReports';
import { getActiveMode } from './activeMode';
import { isDefinitiveAuthFailure } from './authFailures';
import { promptForDeferredLink, type Session, signedIn, signedOut } from './authState';
import { resetBootstrapRetry } from './bootstrapRetry';
import { loadBootUser } from './bootUser';
import { quietly, sessionNeighbours } from './neighbours';
import { loseSession } from './sessionEnding';
import { carryOnWithSavedAccount, startSession, waitForAccount } from './sessionStart';
import { accessTokenTtlSeconds } from './tokenExpiry';
import { getSecureItem, SECURE_KEYS } from './tokenStore';

/** At start, a token that ends within this time is replaced before it is used. */
const COLD_START_REFRESH_TTL_S = 30;

/**
 * Turns the stored tokens into a signed-in app. The start, the retries and the retry buttons share
 * one run; a run that a sign-in or an ending has overtaken leaves no trace.
 */
export function createBootstrap(session: Session): () => Promise<void> {
  let running: { epoch: number; done: Promise<void> } | null = null;
  return () => {
    const epoch = sessionEpoch();
    if (running?.epoch === epoch) return running.done;
    const done = bootstrap(session, epoch).finally(() => {
      if (running?.done === done) running = null;
    });
    running = { epoch, done };
    return done;
  };
}

async function bootstrap(session: Session, epoch: number): Promise<void> {
  const overtaken = () => epoch !== sessionEpoch();
  // In memory before any signed-in screen draws.
  await getActiveMode();
  try {
    const token = await getSecureItem(SECURE_KEYS.ACCESS_TOKEN);
    if (overtaken()) return;
    if (!token) return await settleWithoutSession(session);

    await showSavedAccount(session, overtaken);
    if (overtaken()) return;
    const ttl = accessTokenTtlSeconds(token);
    if (ttl !== null && ttl <= COLD_START_REFRESH_TTL_S) await quietly(refreshSession);
    const { data: user } = await authApi.getMe();
    if (!overtaken()) await startSession(session, user, epoch);
  } catch (failure) {
    if (overtaken()) return;
    if (isDefinitiveAuthFailure(failure)) await loseSession(session);
    else if (session.getState().isAuthenticated) carryOnWithSavedAccount(session);
    else waitForAccount(session);
  }
}

async function settleWithoutSession(session: Session): Promise<void> {
  const state = session.getState();
  if (state.isAuthenticated) return loseSession(session);
  resetBootstrapRetry();
  session.setState({ ...signedOut(state), ...promptForDeferredLink(state) });
}

async function showSavedAccount(session: Session, overtaken: () => boolean): Promise<void> {
  // A retry must not put the saved account over a newer one.
  if (session.getState().isAuthenticated) return;
  const user = await loadBootUser();
  if (!user) return;
  await quietly(() => sessionNeighbours().seedBadgesFromDevice());
  if (overtaken()) return;
  session.setState(signedIn(user, session.getState()));
  setCrashReportUser(user.id, user.username);
}
