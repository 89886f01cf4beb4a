import { setCrashReportUser } from '../crashReports';
import { sessionNumber } from '../personalMemory';
import { isDefinitiveAuthFailure, loadAccount, loadBootUser } from './account';
import { getActiveMode } from './activeMode';
import { promptAfterLoss, type Session, signedIn, signedOut } from './authState';
import { resetBootstrapRetry } from './bootstrapRetry';
import { sayGoodbye, wasCutShort } from './goodbye';
import { quietly, sessionNeighbours } from './neighbours';
import { finishLogout, loseSession } from './sessionEnding';
import { carryOnWithSavedAccount, startSession, waitForAccount } from './sessionStart';
import { getSecureItem, SECURE_KEYS } from './tokenStore';

/**
 * Turns the stored tokens into a signed-in app. The start, the retries and the retry buttons share
 * one run; a run that a sign-in or an ending has overtaken leaves no trace.
 */
export function createBootstrap(session: Session): () => Promise<void> {
  let running: { number: number; done: Promise<void> } | null = null;
  return () => {
    const number = sessionNumber();
    if (running?.number === number) return running.done;
    const done = bootstrap(session).finally(() => {
      if (running?.done === done) running = null;
    });
    running = { number, done };
    return done;
  };
}

async function bootstrap(session: Session): Promise<void> {
  if (await wasCutShort()) await finishLogout();
  const number = sessionNumber();
  const overtaken = () => number !== sessionNumber();
  // In memory before any signed-in screen draws.
  await getActiveMode();
  try {
    const token = await getSecureItem(SECURE_KEYS.ACCESS_TOKEN);
    if (overtaken()) return;
    if (!token) return await settleWithoutSession(session);

    await showSavedAccount(session, overtaken);
    if (overtaken()) return;
    const user = await loadAccount();
    await startSession(session, user, number);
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
  session.setState({ ...signedOut(state), ...promptAfterLoss(state) });
  void sayGoodbye();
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
