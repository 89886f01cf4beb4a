import type { DeepLink } from '@/core/deepLinks';

/** What the session knows, and which of the signed-out screens the user has opened. */
export type Situation = {
  linkKind: DeepLink['kind'] | undefined;
  isAuthenticated: boolean;
  needsSignupIntent: boolean;
  needsNotificationPriming: boolean;
  needsSecondStep: boolean;
  authPromptVisible: boolean;
  registerOpen: boolean;
  forgotOpen: boolean;
  supportOpen: boolean;
};

export type TopScreen =
  | 'email_verified'
  | 'payment_result'
  | 'unknown'
  | 'signup_intent'
  | 'notification_priming'
  | 'second_step'
  | 'guest_support'
  | 'forgotten_password'
  | 'register'
  | 'sign_in'
  | 'tabs';

/** The one screen that fills the app, and that the back button leaves. */
export function topScreen(now: Situation): TopScreen {
  switch (now.linkKind) {
    case 'email_verified':
    case 'payment_result':
    case 'unknown':
      return now.linkKind;
  }
  if (now.isAuthenticated) {
    if (now.needsSignupIntent) return 'signup_intent';
    return now.needsNotificationPriming ? 'notification_priming' : 'tabs';
  }
  if (now.needsSecondStep) return 'second_step';
  if (now.supportOpen) return 'guest_support';
  if (now.forgotOpen) return 'forgotten_password';
  if (now.registerOpen) return 'register';
  return now.authPromptVisible ? 'sign_in' : 'tabs';
}
