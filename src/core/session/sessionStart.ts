import { setCrashReportUser } from '../crashReports';
import { sessionNumber } from '../personalMemory';
import type { User } from '../records/account';
import { saveBootUser } from './account';
import { type Session, signedIn } from './authState';
import {
  armBootstrapRetry,
  resetBootstrapRetry,
  scheduleBootstrapAutoRetry,
} from './bootstrapRetry';
import { quietly, sessionNeighbours } from './neighbours';
import { isAwaitedNewcomer } from './registration';
import { makeRoomFor, returnToPlace } from './returning';
import { tellIfSecondStepGone } from './secondStepMemory';
import { startSignedInServices } from './signedInServices';

/**
 * The account is loaded: from here on its person is signed in. Gives false, and does nothing, when
 * the session was ended or replaced meanwhile.
 */
export async function startSession(
  session: Session,
  user: User,
  startedIn: number,
): Promise<boolean> {
  if (startedIn !== sessionNumber()) return false;
  await makeRoomFor(user.id);
  const isNewcomer = await isAwaitedNewcomer(user);
  if (!session.getState().isAuthenticated) {
    // The first signed-in frame already shows its badges.
    await quietly(() => sessionNeighbours().seedBadgesFromDevice());
  }
  if (startedIn !== sessionNumber()) return false;

  void saveBootUser(user);
  // A sign-in whose account had to be waited for.
  if (session.getState().bootstrapFailed) void tellIfSecondStepGone(user);
  returnToPlace(user.id);
  const state = session.getState();
  const needsSignupIntent = state.needsSignupIntent || isNewcomer;
  session.setState(signedIn(user, { ...state, needsSignupIntent }));
  resetBootstrapRetry();
  setCrashReportUser(user.id, user.username);
  void quietly(() => sessionNeighbours().syncLocaleToServer(user.id, user.locale));
  startServices(session);
  return true;
}

/** The saved account shows, and the app works with it, while the server can't be asked. */
export function carryOnWithSavedAccount(session: Session): void {
  armBootstrapRetry(() => void session.getState().initialize());
  startServices(session);
}

/** Tokens without an account to show: nobody is signed in yet, and the app keeps trying. */
export function waitForAccount(session: Session): void {
  const initialize = () => void session.getState().initialize();
  session.setState({
    user: null,
    isAuthenticated: false,
    isLoading: false,
    bootstrapFailed: true,
    pendingPartialAuthToken: null,
    authPromptVisible: false,
    authPromptRegister: false,
  });
  armBootstrapRetry(initialize);
  scheduleBootstrapAutoRetry(initialize);
}

function startServices(session: Session): void {
  startSignedInServices(() => session.setState({ needsNotificationPriming: true }));
}
