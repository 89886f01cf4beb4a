import { errorAnswer } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { type AlertButton, alert } from '@/device/alerts';
import { openAddress } from '@/device/openAddress';

export const SUPPORT_EMAIL: string =
  process.env.EXPO_PUBLIC_SUPPORT_EMAIL || 'support@nuvel.example';

const CLOSED_STATES = ['deactivated', 'deleted', 'suspended'] as const;
type ClosedState = (typeof CLOSED_STATES)[number];

interface WaysOn {
  /** The address that was typed, for the mail to support. */
  email?: string;
  onCreateAccount?: () => void;
  onReactivate?: (reactivationToken: string) => void;
}

function refusalHeader(failure: unknown, name: string): string | null {
  const answer = errorAnswer(failure);
  return (answer?.status === 403 && answer.headers[name]) || null;
}

export function accountStateFromError(failure: unknown): ClosedState | null {
  const status = refusalHeader(failure, 'x-account-status');
  return CLOSED_STATES.find((state) => state === status) ?? null;
}

/** Lets the owner of a deactivated account back in without another password check. */
export function reactivationTokenFromError(failure: unknown): string | null {
  return refusalHeader(failure, 'x-reactivation-token');
}

/**
 * Tells that a sign-in was refused because the account is closed, with the way on from there.
 * False when it was refused for another reason, which the caller then has to tell.
 */
export function alertIfAccountClosed(
  failure: unknown,
  { email, onCreateAccount, onReactivate }: WaysOn = {},
): boolean {
  const state = accountStateFromError(failure);
  if (!state) return false;
  const token = reactivationTokenFromError(failure);
  const close: AlertButton = { text: t('إغلاق', 'Close'), style: 'cancel' };
  const emailSupport = (subject: string): AlertButton => ({
    text: t('مراسلة الدعم', 'Email support'),
    onPress: () => {
      // Without a mail app the address can still be read in the message.
      openAddress(supportMail(subject, email)).catch(() => {});
    },
  });

  if (state === 'deleted') {
    alert({
      title: t('تم حذف الحساب نهائياً', 'This account was permanently deleted'),
      message: t(
        'لا يمكن استرجاع الحساب المحذوف ولا بياناته، ولا يستطيع فريق الدعم استعادته. يمكنك إنشاء حساب جديد في أي وقت، ويمكنك استخدام البريد نفسه.',
        'A deleted account and its data cannot be restored, and support cannot recover it. You can create a new account at any time, including with the same email address.',
      ),
      buttons: onCreateAccount
        ? [close, { text: t('إنشاء حساب جديد', 'Create a new account'), onPress: onCreateAccount }]
        : [close],
    });
  } else if (state === 'suspended') {
    alert({
      title: t('هذا الحساب موقوف', 'This account is suspended'),
      message: t(
        `أوقف فريق نوفيل هذا الحساب. إذا كنت تعتقد أن ذلك خطأ، راسلنا على ${SUPPORT_EMAIL}.`,
        `Nuvel staff suspended this account. If you think this is a mistake, email ${SUPPORT_EMAIL}.`,
      ),
      buttons: [close, emailSupport(t('مراجعة إيقاف حسابي', 'Review of my account suspension'))],
    });
  } else if (token && onReactivate) {
    alert({
      title: t('لقد عطّلت هذا الحساب', 'You deactivated this account'),
      message: t(
        'بياناتك وسجلاتك ما زالت محفوظة. أعد تفعيل الحساب لتعود إليه الآن. خدماتك التي أُوقفت عند التعطيل تبقى موقوفة حتى تعيد تشغيلها.',
        'Your data and records are still here. Reactivate the account to get back in now. Services paused when you deactivated stay paused until you resume them.',
      ),
      buttons: [
        close,
        {
          text: t('إعادة تفعيل حسابي', 'Reactivate my account'),
          onPress: () => onReactivate(token),
        },
      ],
    });
  } else {
    alert({
      title: t('هذا الحساب معطّل', 'This account is deactivated'),
      message: t(
        `بياناتك محفوظة ويمكن إعادة تفعيل الحساب. راسل الدعم على ${SUPPORT_EMAIL} من البريد المسجّل في الحساب. إعادة تعيين كلمة المرور لن تعيد تفعيله.`,
        `Your data is still here and the account can be reactivated. Email ${SUPPORT_EMAIL} from the address on the account. Resetting your password will not reactivate it.`,
      ),
      buttons: [close, emailSupport(t('إعادة تفعيل حسابي', 'Reactivate my account'))],
    });
  }
  return true;
}

function supportMail(subject: string, accountEmail?: string): string {
  const link = `mailto:${SUPPORT_EMAIL}?subject=${encodeURIComponent(subject)}`;
  if (!accountEmail) return link;
  const body = `${t('البريد المسجّل في الحساب: ', 'The address on the account: ')}${accountEmail}`;
  return `${link}&body=${encodeURIComponent(body)}`;
}

/** Signs in through a reactivation; the screen that follows tells of the success. */
export async function runReactivation(reactivationToken: string): Promise<void> {
  try {
    await useAuthStore.getState().reactivate(reactivationToken);
  } catch (failure) {
    alert({
      title: t('تعذّرت إعادة التفعيل', "Couldn't reactivate"),
      message: getApiError(failure, t('سجّل الدخول مرة أخرى.', 'Please sign in again.')),
    });
  }
}
