import type { AppleProfile, Registration } from '../api/authApi';
import { type DeepLink, deepLinkRequiresAuth } from '../deepLinks';
import type { User } from '../records/account';
import { isSellerAccount } from './activeMode';

export type SignInResult =
  | { kind: 'ok' }
  | { kind: '2fa'; partialAuthToken: string }
  /** Another sign-in was asked for since: how this one ended, well or badly, is nobody's news. */
  | { kind: 'overtaken' };

export type AuthState = {
  user: User | null;
  isAuthenticated: boolean;
  /** Until the first bootstrap has decided; never true again. */
  isLoading: boolean;
  /** Tokens are there, but neither the server nor a saved account to show. */
  bootstrapFailed: boolean;
  /** A sign-in waits for its second step. */
  pendingPartialAuthToken: string | null;
  /** A link to act on now. */
  pendingDeepLink: DeepLink | null;
  /** A link that waits for a sign-in. */
  deferredDeepLink: DeepLink | null;
  needsNotificationPriming: boolean;
  /** The signed-in account is new, and its person has not said yet what brought them. */
  needsSignupIntent: boolean;
  /** The account that was signed out before it answered; it is asked at its next sign-in. */
  signupIntentOwedBy: string | null;
  authPromptVisible: boolean;
  /** The prompt opens on the registration screen. */
  authPromptRegister: boolean;
};

export type AuthActions = {
  initialize(): Promise<void>;
  login(email: string, password: string): Promise<SignInResult>;
  googleLogin(idToken: string, termsAccepted?: boolean, email?: string): Promise<SignInResult>;
  appleLogin(
    identityToken: string,
    termsAccepted?: boolean,
    profile?: AppleProfile,
  ): Promise<SignInResult>;
  phoneLogin(phone: string, code: string): Promise<SignInResult>;
  reactivate(reactivationToken: string): Promise<SignInResult>;
  register(registration: Registration): Promise<void>;
  verifyTwoFactor(code: string): Promise<SignInResult>;
  verifyRecoveryCode(code: string): Promise<SignInResult>;
  /** Its person turns to something else: what a sign-in under way still brings is nobody's. */
  leaveSignIn(): void;
  cancelTwoFactor(): void;
  /** Loads the account again, after a change of it; never rejects. */
  fetchUser(): Promise<void>;
  /** Shows what a change has made of the account; loads that began before it come too late. */
  noteUser(known: Partial<User>): void;
  logout(): Promise<void>;
  reset(): void;

  setPendingDeepLink(link: DeepLink): void;
  clearPendingDeepLink(): void;
  /** `thenOpen`: the link that the sign-in leads to. */
  requestSignIn(options?: { register?: boolean; thenOpen?: DeepLink }): void;
  dismissSignIn(): void;
  resolveSignupIntent(): void;
  dismissNotificationPriming(seen?: boolean): void;
};

export type AuthStore = AuthState & AuthActions;

/** The session store, as the files beside it see it. */
export type Session = {
  getState(): AuthStore;
  setState(changes: Partial<AuthState>): void;
};

export const initialAuthState: AuthState = {
  user: null,
  isAuthenticated: false,
  isLoading: true,
  bootstrapFailed: false,
  pendingPartialAuthToken: null,
  pendingDeepLink: null,
  deferredDeepLink: null,
  needsNotificationPriming: false,
  needsSignupIntent: false,
  signupIntentOwedBy: null,
  authPromptVisible: false,
  authPromptRegister: false,
};

/** Somebody is signed in; a link that waited for that is acted on now. */
export function signedIn(
  user: User,
  { deferredDeepLink, needsSignupIntent, signupIntentOwedBy }: AuthState,
): Partial<AuthState> {
  const isOwed = signupIntentOwedBy === user.id;
  return {
    user,
    isAuthenticated: true,
    isLoading: false,
    bootstrapFailed: false,
    pendingPartialAuthToken: null,
    authPromptVisible: false,
    authPromptRegister: false,
    needsSignupIntent:
      (needsSignupIntent || isOwed) && !user.signup_intent && !isSellerAccount(user),
    signupIntentOwedBy: isOwed ? null : signupIntentOwedBy,
    ...(deferredDeepLink ? { pendingDeepLink: deferredDeepLink, deferredDeepLink: null } : {}),
  };
}

/** Nobody is signed in, and nothing of whoever was. */
export function signedOut({
  user,
  pendingDeepLink,
  needsSignupIntent,
  signupIntentOwedBy,
}: AuthState): Partial<AuthState> {
  return {
    user: null,
    isAuthenticated: false,
    isLoading: false,
    bootstrapFailed: false,
    pendingPartialAuthToken: null,
    needsNotificationPriming: false,
    needsSignupIntent: false,
    signupIntentOwedBy: (needsSignupIntent && user?.id) || signupIntentOwedBy,
    deferredDeepLink: null,
    pendingDeepLink:
      pendingDeepLink && deepLinkRequiresAuth(pendingDeepLink) ? null : pendingDeepLink,
  };
}

/**
 * Somebody who was signed in a moment ago is asked to sign in again; so is whoever a waiting link
 * needs, once it is clear that nobody is signed in.
 */
export function promptAfterLoss({
  isAuthenticated,
  deferredDeepLink,
}: AuthState): Partial<AuthState> {
  if (!isAuthenticated && !deferredDeepLink) return {};
  return { deferredDeepLink, authPromptVisible: true, authPromptRegister: false };
}
