import { create } from 'zustand';
import { authApi } from '../api/authApi';
import { setOnAuthFailure } from '../api/client';
import { clearCrashReportUser } from '../crashReports';
import { type DeepLink, deepLinkRequiresAuth } from '../deepLinks';
import { sessionNumber } from '../personalMemory';
import { isDefinitiveAuthFailure, loadAccount, saveBootUser } from './account';
import { type AuthStore, initialAuthState } from './authState';
import { tellAccountAwaited } from './awaitedAccount';
import { createBootstrap } from './bootstrap';
import { resetBootstrapRetry } from './bootstrapRetry';
import { beginSignIn, goOnSigningIn, noteRecoveryCode } from './lostSignIn';
import { quietly, sessionNeighbours } from './neighbours';
import { enterWithGoogle, registerOnce } from './registration';
import { followSecondStep } from './secondStepMemory';
import { logout, loseSession } from './sessionEnding';
import { leaveSignIn, secondStep, signIn } from './signIn';

/**
 * Who is signed in, and what the top-level screens must know of it. The files beside this one tell
 * a session's life in this order:
 *
 * - It begins at the app's start (`bootstrap`) or with a sign-in (`signIn`); both lead to
 *   `sessionStart`, from where `signedInServices` run.
 * - It ends in `sessionEnding`, because its person signs out, of which `goodbye` tells the server,
 *   or because the server has ended it: then its person finds their things again (`returning`).
 *
 * Whatever else remembers something of a person forgets it by itself: see `core/personalMemory`.
 */
export const useAuthStore = create<AuthStore>()((set, get, session) => {
  let lastFetch = 0;
  let lastApplied = 0;

  setOnAuthFailure(() => {
    const { isLoading, isAuthenticated, bootstrapFailed } = get();
    // A guest's refused call ends nothing, and leaves a sign-in in progress alone.
    if (isLoading || isAuthenticated || bootstrapFailed) void loseSession(session);
  });

  const finish = async (send: Parameters<typeof secondStep>[1]) => {
    const step = () => secondStep(session, send);
    const result = await goOnSigningIn(step);
    // The sign-in had to begin anew, and still asks for its second step.
    return result.kind === '2fa' ? step() : result;
  };

  return {
    ...initialAuthState,

    initialize: createBootstrap(session),

    login: (email, password) =>
      beginSignIn(() => signIn(session, authApi.login({ email, password }), { email })),
    googleLogin: (idToken, termsAccepted = false, email = '') =>
      beginSignIn(() => signIn(session, enterWithGoogle(idToken, termsAccepted, email))),
    appleLogin: (identityToken, termsAccepted = false, profile = {}) =>
      beginSignIn(() =>
        signIn(session, authApi.socialLogin('apple', identityToken, termsAccepted, profile)),
      ),
    phoneLogin: (phone, code) =>
      beginSignIn(() => signIn(session, authApi.verifyPhoneOtp(phone, code))),
    reactivate: (token) => goOnSigningIn(() => signIn(session, authApi.reactivate(token))),
    async register(registration) {
      await signIn(session, registerOnce(registration), { isNewAccount: true });
    },

    verifyTwoFactor: (code) => finish((token) => authApi.totpVerify(token, code)),
    verifyRecoveryCode(code) {
      noteRecoveryCode();
      return finish((token) => authApi.totpRecovery(token, code));
    },
    leaveSignIn: () => leaveSignIn(session),
    cancelTwoFactor() {
      leaveSignIn(session);
      set({ pendingPartialAuthToken: null });
    },

    async fetchUser() {
      const number = sessionNumber();
      lastFetch += 1;
      const fetch = lastFetch;
      try {
        const user = await loadAccount();
        if (number !== sessionNumber() || fetch < lastApplied) return;
        lastApplied = fetch;
        void saveBootUser(user);
        set({ user, isAuthenticated: true });
      } catch (failure) {
        if (number === sessionNumber() && isDefinitiveAuthFailure(failure)) {
          await loseSession(session);
        }
      }
    },

    noteUser(known) {
      const { user } = get();
      if (!user) return;
      lastFetch += 1;
      lastApplied = lastFetch;
      const changed = { ...user, ...known };
      void saveBootUser(changed);
      set({ user: changed });
    },

    logout: () => logout(session),

    reset() {
      resetBootstrapRetry();
      set({
        user: null,
        isAuthenticated: false,
        isLoading: false,
        bootstrapFailed: false,
        needsNotificationPriming: false,
        pendingPartialAuthToken: null,
        pendingDeepLink: null,
        deferredDeepLink: null,
      });
      clearCrashReportUser();
    },

    setPendingDeepLink(link) {
      const { user, isLoading, bootstrapFailed } = get();
      if (user || !deepLinkRequiresAuth(link)) set({ pendingDeepLink: link });
      else {
        set({
          deferredDeepLink: link,
          pendingDeepLink: null,
          // Until the server has answered, it is not known whether anybody must sign in.
          ...(isLoading || bootstrapFailed ? {} : { authPromptVisible: true }),
        });
      }
    },
    clearPendingDeepLink: () => set({ pendingDeepLink: null }),
    requestSignIn({ register = false, thenOpen } = {}) {
      const { bootstrapFailed, isAuthenticated, initialize, logout } = get();
      if (bootstrapFailed && !isAuthenticated) {
        tellAccountAwaited(logout);
        void initialize();
        return;
      }
      set({
        authPromptVisible: true,
        authPromptRegister: register,
        ...(thenOpen && { deferredDeepLink: thenOpen, pendingDeepLink: null }),
      });
    },
    dismissSignIn() {
      leaveSignIn(session);
      // Who thinks better of a new project isn't led to it by a later sign-in.
      const isGivenUp = get().deferredDeepLink?.kind === 'post_job';
      set({
        authPromptVisible: false,
        authPromptRegister: false,
        ...(isGivenUp && { deferredDeepLink: null }),
      });
    },

    resolveSignupIntent: () => set({ needsSignupIntent: false }),
    dismissNotificationPriming(seen = true) {
      set({ needsNotificationPriming: false });
      void quietly(() => sessionNeighbours().notePrimingAnswer(seen));
    },
  };
});

// What changes while its person is signed in, they see.
useAuthStore.subscribe(({ user }, { user: before }) => {
  const isNews = user && before?.id === user.id && before.is_totp_enabled !== user.is_totp_enabled;
  if (isNews) void followSecondStep(user);
});

/** Goes on with what needs an account; a guest is asked to sign in instead, which may lead there. */
export function whenSignedIn(goOn: () => void, thenOpen?: DeepLink): void {
  const { isAuthenticated, requestSignIn } = useAuthStore.getState();
  if (isAuthenticated) goOn();
  else requestSignIn({ thenOpen });
}
