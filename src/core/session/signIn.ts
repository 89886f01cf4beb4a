import type { AxiosResponse } from 'axios';
import { authApi } from '../api/authApi';
import { endSessionEpoch, sessionEpoch } from '../api/client';
import type { TokenGrant, User } from '../records/account';
import { isDefinitiveAuthFailure } from './authFailures';
import type { Session, SignInResult } from './authState';
import { resetBootstrapRetry } from './bootstrapRetry';
import { clearBootUser } from './bootUser';
import { stopRefreshSchedule } from './refreshSchedule';
import { clearTokens, loseSession } from './sessionEnding';
import { startSession, waitForAccount } from './sessionStart';
import { stopSignedInServices } from './signedInServices';
import { deleteTokens, persistTokens } from './tokenStore';

let newestAttempt = 0;

/** Of two sign-ins under way, the one that was asked for last counts, whatever order they end in. */
async function grantOf(request: Promise<AxiosResponse<TokenGrant>>): Promise<TokenGrant> {
  newestAttempt += 1;
  const attempt = newestAttempt;
  const { data: grant } = await request;
  if (attempt !== newestAttempt) throw new Error('session_ended');
  return grant;
}

/** A sign-in that may ask for its second step first. */
export async function signIn(
  session: Session,
  request: Promise<AxiosResponse<TokenGrant>>,
  isNewAccount = false,
): Promise<SignInResult> {
  const grant = await grantOf(request);
  if (grant.requires_2fa && grant.partial_auth_token) {
    session.setState({ pendingPartialAuthToken: grant.partial_auth_token });
    return { kind: '2fa', partialAuthToken: grant.partial_auth_token };
  }
  await completeSignIn(session, grant, isNewAccount || grant.is_new_user === true);
  return { kind: 'ok' };
}

export async function secondStep(
  session: Session,
  send: (partialToken: string) => Promise<AxiosResponse<TokenGrant>>,
): Promise<void> {
  const partialToken = session.getState().pendingPartialAuthToken;
  if (!partialToken) throw new Error('NO_PENDING_2FA');
  await completeSignIn(session, await grantOf(send(partialToken)), false);
}

/**
 * Once the tokens are stored, the person counts as signed in: when their account can't be loaded
 * just now, that is made up for later, so that an account that was created is never reported as
 * not created. Only a clear refusal takes the tokens back.
 */
async function completeSignIn(
  session: Session,
  grant: TokenGrant,
  isNewAccount: boolean,
): Promise<void> {
  const epoch = await replaceSession(session, grant);
  // The question belongs to the account that is new, and to no other.
  session.setState({ needsSignupIntent: isNewAccount });
  let user: User;
  try {
    user = (await authApi.getMe()).data;
  } catch (failure) {
    if (epoch !== sessionEpoch()) throw failure;
    if (isDefinitiveAuthFailure(failure)) {
      await clearTokens();
      session.setState({ needsSignupIntent: false });
      throw failure;
    }
    session.setState({
      pendingPartialAuthToken: null,
      authPromptVisible: false,
      authPromptRegister: false,
    });
    waitForAccount(session);
    return;
  }
  if (!(await startSession(session, user, epoch))) throw new Error('session_ended');
}

/** From here on, whatever an earlier session still waits for is void. */
async function replaceSession(session: Session, grant: TokenGrant): Promise<number> {
  // A retry may have signed somebody in while this person typed.
  if (session.getState().isAuthenticated) await loseSession(session);
  stopRefreshSchedule();
  stopSignedInServices();
  resetBootstrapRetry();
  endSessionEpoch();
  const epoch = sessionEpoch();
  session.setState({ isLoading: false, bootstrapFailed: false });
  try {
    // Killed in between, the app starts signed out, and not with half of each person's pair.
    await Promise.all([clearBootUser(), deleteTokens(), persistTokens(grant)]);
  } catch (failure) {
    // Half a pair would mix two sessions.
    if (epoch === sessionEpoch()) await clearTokens();
    throw failure;
  }
  return epoch;
}
