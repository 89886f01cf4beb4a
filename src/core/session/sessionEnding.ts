import { googleSignOut } from '@/device/googleAccount';
import { GOOGLE_WEB_CLIENT_ID, googleSignInAvailable } from '../config';
import { clearCrashReportUser } from '../crashReports';
import { forgetSession, forgetUnsentWork } from '../personalMemory';
import { clearBootUser } from './account';
import { promptAfterLoss, type Session, signedOut } from './authState';
import { resetBootstrapRetry } from './bootstrapRetry';
import { noteGoodbye, sayGoodbye } from './goodbye';
import { quietly, sessionNeighbours } from './neighbours';
import { endLeavingPlace } from './returning';
import { stopSignedInServices } from './signedInServices';
import { deleteTokens } from './tokenStore';

/**
 * Every session ends here, whoever ended it. All but the deletions on the device is done on
 * return, so that no screen draws one person's things for the next.
 */
async function endSession(session: Session): Promise<void> {
  const gone = forgetOnDevice();
  stopSignedInServices();
  resetBootstrapRetry();
  session.setState(signedOut(session.getState()));
  clearCrashReportUser();
  void quietly(signOutOfGoogle);
  await gone;
}

/** What the app remembers of the person goes, in memory at once. */
async function forgetOnDevice(): Promise<void> {
  await Promise.all([deleteTokens(), clearBootUser(), forgetSession()]);
}

/** The server no longer accepts the session: its person signs in again, and goes on from there. */
export async function loseSession(session: Session): Promise<void> {
  const before = session.getState();
  const ended = endLeavingPlace(before.user?.id, () => endSession(session));
  session.setState(promptAfterLoss(before));
  void quietly(() => sessionNeighbours().stopPush());
  await ended;
}

/** The person leaves at once; server and push service hear of it when they can. */
export async function logout(session: Session): Promise<void> {
  await Promise.all([noteGoodbye(), endSession(session), forgetUnsentWork()]);
  void sayGoodbye();
}

/** A sign-out that the app's end cut short, before anything is shown. */
export async function finishLogout(): Promise<void> {
  await Promise.all([forgetOnDevice(), forgetUnsentWork()]);
}

async function signOutOfGoogle(): Promise<void> {
  if (googleSignInAvailable()) await googleSignOut(GOOGLE_WEB_CLIENT_ID);
}
