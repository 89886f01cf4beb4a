import { type Situation, type TopScreen, topScreen } from './topScreen';

const guest: Situation = {
  linkKind: undefined,
  isAuthenticated: false,
  needsSignupIntent: false,
  needsNotificationPriming: false,
  needsSecondStep: false,
  authPromptVisible: false,
  registerOpen: false,
  forgotOpen: false,
  supportOpen: false,
};
const firstRun = { isAuthenticated: true, needsSignupIntent: true, needsNotificationPriming: true };

test.each<[TopScreen, Partial<Situation>]>([
  ['payment_result', { ...firstRun, linkKind: 'payment_result' }],
  ['unknown', { linkKind: 'unknown', authPromptVisible: true }],
  ['signup_intent', { ...firstRun, linkKind: 'order_detail' }],
  ['notification_priming', { ...firstRun, needsSignupIntent: false }],
  ['tabs', { isAuthenticated: true, authPromptVisible: true, forgotOpen: true }],
  ['second_step', { needsSecondStep: true, authPromptVisible: true, registerOpen: true }],
  ['guest_support', { supportOpen: true, registerOpen: true, authPromptVisible: true }],
  ['forgotten_password', { forgotOpen: true, authPromptVisible: true }],
  ['register', { registerOpen: true, authPromptVisible: true }],
  ['sign_in', { authPromptVisible: true }],
  ['tabs', { linkKind: 'web_fallback' }],
])('%s', (screen, situation) => {
  expect(topScreen({ ...guest, ...situation })).toBe(screen);
});
