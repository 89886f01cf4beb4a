import { googleSignOut } from '@/device/googleAccount';
import { authApi } from '../api/authApi';
import { endSessionEpoch, refreshSession, sessionEpoch } from '../api/client';
import { GOOGLE_WEB_CLIENT_ID } from '../config';
import { clearCrashReportUser } from '../crashReports';
import { withTimeout } from '../timeout';
import { promptForDeferredLink, type Session, signedOut } from './authState';
import { resetBootstrapRetry } from './bootstrapRetry';
import { clearBootUser } from './bootUser';
import { getOrCreateDeviceId } from './deviceId';
import { quietly, sessionNeighbours } from './neighbours';
import { clearDrafts, clearPersonalContent } from './personalContent';
import { stopRefreshSchedule } from './refreshSchedule';
import { stopSignedInServices } from './signedInServices';
import { getAccessTokenTtlSeconds } from './tokenExpiry';
import { deleteTokens, getSecureItem, SECURE_KEYS } from './tokenStore';

/** Longest wait at logout for each thing that the server is told. */
const LOGOUT_STEP_LIMIT_MS = 3000;
/** Logging out takes some calls; a token that ends within this time is renewed for them. */
const LOGOUT_TTL_S = 10;

/** Forgets the session itself; whatever is still asked for in its name comes too late. */
export async function clearTokens(): Promise<void> {
  endSessionEpoch();
  await Promise.all([deleteTokens(), clearBootUser()]);
}

/**
 * Every session ends here, whoever ended it. All but the deletions on the device is done on
 * return, so that no screen draws one person's things for the next.
 */
function endSession(session: Session): Promise<void> {
  const tokensGone = clearTokens();
  stopRefreshSchedule();
  stopSignedInServices();
  resetBootstrapRetry();
  clearPersonalContent();
  session.setState(signedOut(session.getState()));
  clearCrashReportUser();
  signOutOfGoogle();
  return tokensGone;
}

/** The server no longer accepts the session. Unsent work stays, for the same person's return. */
export async function loseSession(session: Session): Promise<void> {
  const before = session.getState();
  const tokensGone = endSession(session);
  session.setState(promptForDeferredLink(before));
  void quietly(() => sessionNeighbours().unregisterFromPush());
  await tokensGone;
}

export async function logout(session: Session): Promise<void> {
  const epoch = sessionEpoch();
  stopRefreshSchedule();
  stopSignedInServices();
  const steps = [
    renewEndingToken,
    () => sessionNeighbours().unregisterFromPush(),
    endServerSession,
  ];
  for (const step of steps) await quietly(() => withTimeout(step(), LOGOUT_STEP_LIMIT_MS));

  if (epoch === sessionEpoch()) {
    const tokensGone = endSession(session);
    await clearDrafts();
    await tokensGone;
  } else if (!session.getState().isAuthenticated) {
    // The session died meanwhile, and that alone keeps unsent work.
    await clearDrafts();
  }
}

/** Without a valid bearer the server would refuse to take this device off its lists. */
async function renewEndingToken(): Promise<void> {
  const ttl = await getAccessTokenTtlSeconds();
  if (ttl !== null && ttl <= LOGOUT_TTL_S) await refreshSession();
}

async function endServerSession(): Promise<void> {
  const refreshToken = await getSecureItem(SECURE_KEYS.REFRESH_TOKEN);
  if (refreshToken) await authApi.logout(refreshToken, await getOrCreateDeviceId());
}

function signOutOfGoogle(): void {
  void quietly(async () => {
    if (sessionNeighbours().googleSignInAvailable()) await googleSignOut(GOOGLE_WEB_CLIENT_ID);
  });
}
