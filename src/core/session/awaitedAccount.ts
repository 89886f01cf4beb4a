import { alert } from '@/device/alerts';
import { t } from '../words';

/** Somebody is signed in on this phone, but the server could not be asked yet who it is. */
export const RECONNECTING = {
  title: t('نعيد الاتصال بحسابك…', 'Reconnecting to your account…'),
  message: t(
    'ما زلت مسجّل الدخول. سنعيد المحاولة تلقائياً.',
    "You're still signed in. We'll retry automatically.",
  ),
};

const SIGN_OUT = t('تسجيل الخروج', 'Sign out');

/** Whoever is still signed in must not be asked to do it again, but may want to leave the account. */
export const tellAccountAwaited = (signOut: () => unknown) =>
  alert({
    ...RECONNECTING,
    buttons: [
      { text: t('حسناً', 'OK'), style: 'cancel' },
      { text: SIGN_OUT, onPress: () => askToSignOut(signOut) },
    ],
  });

export const askToSignOut = (signOut: () => unknown) =>
  alert({
    title: t('تسجيل الخروج؟', 'Sign out?'),
    buttons: [
      { text: t('تراجع', 'Cancel'), style: 'cancel' },
      { text: SIGN_OUT, style: 'destructive', onPress: signOut },
    ],
  });
