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
import { deleteSecureItem, getSecureItem, SECURE_KEYS } from './tokenStore';

/** Longest wait at logout for the token's renewal, and again for leaving the push service. */
const LOGOUT_STEP_LIMIT_MS = 3000;

/** Forgets the session itself; whatever is still asked for in its name comes too late. */
export async function clearTokens(): Promise<void> {
  endSessionEpoch();
  await Promise.allSettled([
    deleteSecureItem(SECURE_KEYS.ACCESS_TOKEN),
    deleteSecureItem(SECURE_KEYS.REFRESH_TOKEN),
    clearBootUser(),
  ]);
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
  const deviceId = getOrCreateDeviceId();
  await quietly(() => withTimeout(renewExpiredToken(), LOGOUT_STEP_LIMIT_MS));
  await quietly(() => withTimeout(sessionNeighbours().unregisterFromPush(), LOGOUT_STEP_LIMIT_MS));
  await quietly(async () => {
    const refreshToken = await getSecureItem(SECURE_KEYS.REFRESH_TOKEN);
    if (refreshToken) await authApi.logout(refreshToken, await deviceId);
  });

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
async function renewExpiredToken(): Promise<void> {
  const ttl = await getAccessTokenTtlSeconds();
  if (ttl !== null && ttl <= 0) await refreshSession();
}

function signOutOfGoogle(): void {
  void quietly(async () => {
    if (sessionNeighbours().googleSignInAvailable()) await googleSignOut(GOOGLE_WEB_CLIENT_ID);
  });
}
