import type { AxiosResponse } from 'axios';
import { WordedFailure } from '../api/errorBody';
import { sessionNumber } from '../personalMemory';
import type { TokenGrant, User } from '../records/account';
import { t } from '../words';
import { clearBootUser, isDefinitiveAuthFailure, loadAccount } from './account';
import type { Session, SignInResult } from './authState';
import { resetBootstrapRetry } from './bootstrapRetry';
import { noteGoodbye, sayGoodbye, withdrawGoodbye } from './goodbye';
import { forgetSignIn } from './lostSignIn';
import { endUnseenSession } from './returning';
import { followSecondStep, noteSecondStep, tellIfSecondStepGone } from './secondStepMemory';
import { loseSession } from './sessionEnding';
import { startSession, waitForAccount } from './sessionStart';
import { deleteTokens, getSecureItem, persistTokens, SECURE_KEYS } from './tokenStore';

const OVERTAKEN = new Error('session_ended');

let newestAttempt = 0;
/** The session that the last sign-in began: its tokens are stored, its account may be on its way. */
let begunSession = -1;

/** Of two sign-ins under way, the one that was asked for last counts, whatever order they end in. */
async function unlessOvertaken(
  request: Promise<AxiosResponse<TokenGrant>>,
  use: (grant: TokenGrant, isOvertaken: () => boolean) => Promise<SignInResult>,
): Promise<SignInResult> {
  newestAttempt += 1;
  const attempt = newestAttempt;
  const isOvertaken = () => attempt !== newestAttempt;
  try {
    const { data: grant } = await request;
    if (isOvertaken()) throw OVERTAKEN;
    return await use(grant, isOvertaken);
  } catch (failure) {
    if (isOvertaken() || failure === OVERTAKEN) return { kind: 'overtaken' };
    throw failure;
  }
}

/** Whoever leaves before they are signed in stays signed out, however late the answers come. */
export function leaveSignIn(session: Session): void {
  newestAttempt += 1;
  forgetSignIn();
  const { isAuthenticated, bootstrapFailed } = session.getState();
  if (isAuthenticated || bootstrapFailed || begunSession !== sessionNumber()) return;
  void Promise.all([noteGoodbye(), endUnseenSession(), deleteTokens()]).then(sayGoodbye);
}

/** What is known of a sign-in before it is answered. */
type Asked = { email?: string; isNewAccount?: boolean };

/** A sign-in that may ask for its second step first. */
export function signIn(
  session: Session,
  request: Promise<AxiosResponse<TokenGrant>>,
  { email, isNewAccount = false }: Asked = {},
): Promise<SignInResult> {
  return unlessOvertaken(request, async (grant, isOvertaken) => {
    if (grant.requires_2fa && grant.partial_auth_token) {
      session.setState({ pendingPartialAuthToken: grant.partial_auth_token });
      if (email) void noteSecondStep(email);
      return { kind: '2fa', partialAuthToken: grant.partial_auth_token };
    }
    await completeSignIn(session, grant, isOvertaken, isNewAccount || grant.is_new_user);
    const { user } = session.getState();
    if (user) void tellIfSecondStepGone(user);
    return { kind: 'ok' };
  });
}

export async function secondStep(
  session: Session,
  send: (partialToken: string) => Promise<AxiosResponse<TokenGrant>>,
): Promise<SignInResult> {
  const partialToken = session.getState().pendingPartialAuthToken;
  if (!partialToken) throw new Error('NO_PENDING_2FA');
  return unlessOvertaken(send(partialToken), async (grant, isOvertaken) => {
    await completeSignIn(session, grant, isOvertaken);
    const { user } = session.getState();
    if (user) void followSecondStep(user);
    return { kind: 'ok' };
  });
}

/**
 * Once the tokens are stored, the person counts as signed in: when their account can't be loaded
 * just now, that is made up for later, so that an account that was created is never reported as
 * not created. Only a clear refusal takes the tokens back.
 */
async function completeSignIn(
  session: Session,
  grant: TokenGrant,
  isOvertaken: () => boolean,
  isNewAccount = false,
): Promise<void> {
  const number = await replaceSession(session, grant, isOvertaken);
  // The question belongs to the account that is new, and to no other.
  session.setState({ needsSignupIntent: isNewAccount });
  let user: User;
  try {
    user = await loadAccount();
  } catch (failure) {
    if (number !== sessionNumber()) throw OVERTAKEN;
    if (isDefinitiveAuthFailure(failure)) {
      await deleteTokens();
      session.setState({ needsSignupIntent: false });
      throw failure;
    }
    waitForAccount(session);
    return;
  }
  if (!(await startSession(session, user, number))) throw OVERTAKEN;
}

/** Stores the tokens, and gives the number of the session that begins with them. */
async function replaceSession(
  session: Session,
  grant: TokenGrant,
  isOvertaken: () => boolean,
): Promise<number> {
  // A retry may have signed somebody in while this person typed, or still be trying to.
  if (session.getState().isAuthenticated) await loseSession(session);
  else if (await hasTokens()) await endUnseenSession();
  if (isOvertaken()) throw OVERTAKEN;
  const number = sessionNumber();
  begunSession = number;
  resetBootstrapRetry();
  session.setState({ isLoading: false, bootstrapFailed: false });
  try {
    // Killed in between, the app starts signed out, and not with half of each person's pair.
    await Promise.all([withdrawGoodbye(), clearBootUser(), deleteTokens(), persistTokens(grant)]);
  } catch {
    if (number !== sessionNumber()) throw OVERTAKEN;
    // Half a pair would mix two sessions.
    await deleteTokens();
    throw new WordedFailure(
      t(
        'لم يستطع هاتفك حفظ تسجيل الدخول، وقد تكون ذاكرته ممتلئة. أفرغ بعض المساحة ثم حاول مرة أخرى.',
        'Your phone could not save the sign-in. Its storage may be full: free up some space, then try again.',
      ),
    );
  }
  return number;
}

async function hasTokens(): Promise<boolean> {
  return !!(await getSecureItem(SECURE_KEYS.REFRESH_TOKEN).catch(() => null));
}
