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

/** Whoever is still signed in must not be asked to do it again, whatever they press. */
export const tellAccountAwaited = () => alert(RECONNECTING);
