import { useEffect, useLayoutEffect, useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { PaymentResultScreen } from '@/checkout/PaymentResultScreen';
import { openUrl } from '@/core/openUrl';
import { useAuthStore } from '@/core/session/authStore';
import { onBack } from '@/device/back';
import { noteScreenChange } from '@/device/doubleTap';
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
import { ScreenReading } from './ScreenReading';
import { TabShell } from './TabShell';
import { type TopScreen, topScreen } from './topScreen';

/** The signed-out screens that the user has opened; a session closes them all. */
function useSignInFlow() {
  const [registerOpen, setRegisterOpen] = useState(false);
  const [forgotOpen, setForgotOpen] = useState(false);
  const [supportOpen, setSupportOpen] = useState(false);

  const registerAsked = useAuthStore((s) => s.authPromptVisible && s.authPromptRegister);
  const [wasAsked, setWasAsked] = useState(false);
  // While drawing, so that the sign-in form does not show first.
  if (registerAsked !== wasAsked) {
    setWasAsked(registerAsked);
    if (registerAsked) setRegisterOpen(true);
  }

  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const accountAwaited = useAuthStore((state) => state.bootstrapFailed);
  useEffect(() => {
    // A sign-in whose account is still on its way leaves these screens, too.
    if (!isAuthenticated && !accountAwaited) return;
    setRegisterOpen(false);
    setForgotOpen(false);
    setSupportOpen(false);
  }, [isAuthenticated, accountAwaited]);

  /** What was sent from one form must not sign anybody in who has gone on to the next. */
  const turnTo = (show: (open: boolean) => void) => (open: boolean) => {
    useAuthStore.getState().leaveSignIn();
    show(open);
  };
  return {
    registerOpen,
    setRegisterOpen: turnTo(setRegisterOpen),
    forgotOpen,
    setForgotOpen: turnTo(setForgotOpen),
    supportOpen,
    setSupportOpen: turnTo(setSupportOpen),
  };
}

type SignInFlow = ReturnType<typeof useSignInFlow>;

/** Marked links and pages that the app has no screen for go on to the browser. */
function useWebFallback(): void {
  const link = useAuthStore((state) => state.pendingDeepLink);
  useEffect(() => {
    if (link?.kind !== 'web_fallback') return;
    useAuthStore.getState().clearPendingDeepLink();
    void openUrl(link.url);
  }, [link]);
}

function useTopScreen(flow: SignInFlow) {
  const session = useAuthStore(
    useShallow((state) => ({
      linkKind: state.pendingDeepLink?.kind,
      isAuthenticated: state.isAuthenticated,
      needsSignupIntent: state.needsSignupIntent,
      needsNotificationPriming: state.needsNotificationPriming,
      needsSecondStep: state.pendingPartialAuthToken !== null,
      authPromptVisible: state.authPromptVisible,
    })),
  );
  const { registerOpen, forgotOpen, supportOpen } = flow;
  const screen = topScreen({ ...session, registerOpen, forgotOpen, supportOpen });

  // biome-ignore lint/correctness/useExhaustiveDependencies: it runs for each new screen
  useLayoutEffect(noteScreenChange, [screen]);

  const { setRegisterOpen, setForgotOpen, setSupportOpen } = flow;
  useEffect(
    () =>
      onBack('top', () => {
        const actions = useAuthStore.getState();
        switch (screen) {
          case 'tabs':
            return false;
          case 'signup_intent':
            // The question has to be answered.
            return true;
          case 'notification_priming':
            actions.dismissNotificationPriming(false);
            return true;
          case 'second_step':
            actions.cancelTwoFactor();
            return true;
          case 'guest_support':
            setSupportOpen(false);
            return true;
          case 'forgotten_password':
            setForgotOpen(false);
            return true;
          case 'register':
            setRegisterOpen(false);
            return true;
          case 'sign_in':
            actions.dismissSignIn();
            return true;
          default:
            actions.clearPendingDeepLink();
            return true;
        }
      }),
    [screen, setRegisterOpen, setForgotOpen, setSupportOpen],
  );
  return screen;
}

/** Draws the one top-level screen that fills the app. The tabs stay below it as they were. */
export function RootNavigator() {
  const flow = useSignInFlow();
  const screen = useTopScreen(flow);
  useWebFallback();

  const [tabsStand, setTabsStand] = useState(false);
  if (screen === 'tabs' && !tabsStand) setTabsStand(true);
  return (
    <>
      {tabsStand && <TabShell covered={screen !== 'tabs'} />}
      {screen !== 'tabs' && (
        <ScreenReading>
          <ScreenAboveTabs screen={screen} flow={flow} />
        </ScreenReading>
      )}
    </>
  );
}

type ScreenAboveTabsProps = { screen: Exclude<TopScreen, 'tabs'>; flow: SignInFlow };

function ScreenAboveTabs({ screen, flow }: ScreenAboveTabsProps) {
  switch (screen) {
    case 'email_verified':
      return <EmailVerifyHandler />;
    case 'payment_result':
      return <PaymentResultScreen />;
    case 'unknown':
      return <LinkNotRecognisedScreen />;
    case 'signup_intent':
      return <SignupIntentScreen />;
    case 'notification_priming':
      return <NotificationPrimingScreen />;
    case 'second_step':
      return <TwoFactorScreen />;
    case 'forgotten_password':
      return <ForgotPasswordScreen onBackToLogin={() => flow.setForgotOpen(false)} />;
    case 'guest_support':
    case 'register':
    case 'sign_in':
      return <SignInForms flow={flow} />;
  }
}

/** The form below guest support stays mounted, so that what was typed is there on return. */
function SignInForms({ flow }: { flow: SignInFlow }) {
  const openSupport = () => flow.setSupportOpen(true);
  const leave = () => {
    flow.setRegisterOpen(false);
    flow.setForgotOpen(false);
    useAuthStore.getState().dismissSignIn();
  };
  return (
    <>
      <CoveredScreen covered={flow.supportOpen}>
        <ScreenReading covered={flow.supportOpen}>
          {flow.registerOpen ? (
            <RegisterScreen
              onBackToLogin={() => flow.setRegisterOpen(false)}
              onContactSupport={openSupport}
            />
          ) : (
            <LoginScreen
              onBack={leave}
              onSignUp={() => flow.setRegisterOpen(true)}
              onForgotPassword={() => flow.setForgotOpen(true)}
              onContactSupport={openSupport}
            />
          )}
        </ScreenReading>
      </CoveredScreen>
      {flow.supportOpen && <GuestSupportScreen onBack={() => flow.setSupportOpen(false)} />}
    </>
  );
}
