import { useEffect, useState } from 'react';
import { PaymentResultScreen } from '@/checkout/PaymentResultScreen';
import { openUrl } from '@/core/openUrl';
import { useAuthStore } from '@/core/session/authStore';
import { onBack } from '@/device/back';
import { NotificationPrimingScreen } from '@/notifications/NotificationPrimingScreen';
import { EmailVerifyHandler } from '@/signin/EmailVerifyHandler';
import { ForgotPasswordScreen } from '@/signin/ForgotPasswordScreen';
import { LinkNotRecognisedScreen } from '@/signin/LinkNotRecognisedScreen';
import { LoginScreen } from '@/signin/LoginScreen';
import { RegisterScreen } from '@/signin/RegisterScreen';
import { SignupIntentScreen } from '@/signin/SignupIntentScreen';
import { TwoFactorScreen } from '@/signin/TwoFactorScreen';
import { GuestSupportScreen } from '@/support/GuestSupportScreen';
import { CoveredScreen } from './CoveredScreen';
import { TabShell } from './TabShell';

const LINK_RESULTS = ['email_verified', 'payment_result', 'unknown'];

function useRootState() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const accountAwaited = useAuthStore((state) => state.bootstrapFailed);
  const needsNotificationPriming = useAuthStore((state) => state.needsNotificationPriming);
  const needsSignupIntent = useAuthStore((state) => state.needsSignupIntent);
  const needsSecondStep = useAuthStore((state) => !!state.pendingPartialAuthToken);
  const pendingDeepLink = useAuthStore((state) => state.pendingDeepLink);
  const authPromptVisible = useAuthStore((state) => state.authPromptVisible);
  const authPromptRegister = useAuthStore((state) => state.authPromptRegister);
  const [registerOpen, setRegisterOpen] = useState(false);
  const [forgotOpen, setForgotOpen] = useState(false);
  const [supportOpen, setSupportOpen] = useState(false);

  useEffect(() => {
    if (authPromptVisible && authPromptRegister) setRegisterOpen(true);
  }, [authPromptVisible, authPromptRegister]);

  useEffect(() => {
    // A sign-in whose account is still on its way leaves these screens, too.
    if (!isAuthenticated && !accountAwaited) return;
    setRegisterOpen(false);
    setForgotOpen(false);
    setSupportOpen(false);
    useAuthStore.getState().dismissSignIn();
  }, [isAuthenticated, accountAwaited]);

  useEffect(() => {
    if (pendingDeepLink?.kind !== 'web_fallback') return;
    useAuthStore.getState().clearPendingDeepLink();
    void openUrl(pendingDeepLink.url);
  }, [pendingDeepLink]);

  const linkResult = LINK_RESULTS.includes(pendingDeepLink?.kind ?? '') ? pendingDeepLink : null;

  useEffect(
    () =>
      onBack('top', () => {
        const session = useAuthStore.getState();
        if (linkResult) session.clearPendingDeepLink();
        else if (isAuthenticated && needsSignupIntent) return true;
        else if (isAuthenticated && needsNotificationPriming) {
          session.dismissNotificationPriming(false);
        } else if (!isAuthenticated && needsSecondStep) session.cancelTwoFactor();
        else if (supportOpen) setSupportOpen(false);
        else if (forgotOpen) setForgotOpen(false);
        else if (registerOpen) setRegisterOpen(false);
        else if (authPromptVisible && !isAuthenticated) session.dismissSignIn();
        else return false;
        return true;
      }),
    [
      linkResult,
      isAuthenticated,
      needsSignupIntent,
      needsNotificationPriming,
      needsSecondStep,
      supportOpen,
      forgotOpen,
      registerOpen,
      authPromptVisible,
    ],
  );

  return {
    linkResult,
    isAuthenticated,
    needsSignupIntent,
    needsNotificationPriming,
    needsSecondStep,
    authPromptVisible,
    registerOpen,
    setRegisterOpen,
    forgotOpen,
    setForgotOpen,
    supportOpen,
    setSupportOpen,
  };
}

/** Decides which single top-level screen fills the app. */
export function RootNavigator() {
  const root = useRootState();

  if (root.linkResult?.kind === 'email_verified') return <EmailVerifyHandler />;
  if (root.linkResult?.kind === 'payment_result') return <PaymentResultScreen />;
  if (root.linkResult?.kind === 'unknown') return <LinkNotRecognisedScreen />;

  if (root.isAuthenticated) {
    if (root.needsSignupIntent) return <SignupIntentScreen />;
    if (root.needsNotificationPriming) return <NotificationPrimingScreen />;
    return <TabShell />;
  }
  if (root.needsSecondStep) return <TwoFactorScreen />;
  const signingIn =
    root.authPromptVisible || root.registerOpen || root.forgotOpen || root.supportOpen;
  return signingIn ? <SignInScreens root={root} /> : <TabShell />;
}

function SignInScreens({ root }: { root: ReturnType<typeof useRootState> }) {
  const openSupport = () => root.setSupportOpen(true);
  const support = root.supportOpen && (
    <GuestSupportScreen onBack={() => root.setSupportOpen(false)} />
  );
  if (root.forgotOpen) {
    return support || <ForgotPasswordScreen onBackToLogin={() => root.setForgotOpen(false)} />;
  }
  // The form below guest support stays mounted, so that what was typed is there on return.
  return (
    <>
      <CoveredScreen covered={root.supportOpen}>
        {root.registerOpen ? (
          <RegisterScreen
            onBackToLogin={() => root.setRegisterOpen(false)}
            onContactSupport={openSupport}
          />
        ) : (
          <LoginScreen
            onBack={() => {
              root.setRegisterOpen(false);
              root.setForgotOpen(false);
              useAuthStore.getState().dismissSignIn();
            }}
            onSignUp={() => root.setRegisterOpen(true)}
            onForgotPassword={() => root.setForgotOpen(true)}
            onContactSupport={openSupport}
          />
        )}
      </CoveredScreen>
      {support}
    </>
  );
}
