import type { DeepLink } from '@/core/deepLinks';
import type { User } from '@/core/records/account';
import { bidiIsolate, t } from '@/core/words';

export type VerifiedLink = Extract<DeepLink, { kind: 'email_verified' }>;

interface Outcome {
  tone: 'success' | 'warning' | 'danger';
  icon: 'check' | 'timer' | 'close';
  title: string;
  message: string;
  /** A fresh mail can be asked for here. */
  canResend: boolean;
}

type Viewer = Pick<User, 'email' | 'username'> | null;

/** What a confirmation link came to, as told to whoever is signed in on this phone, or to a guest. */
export function verificationOutcome(link: VerifiedLink, viewer: Viewer, resent: boolean): Outcome {
  if (link.status === 'ok') {
    return {
      tone: 'success',
      icon: 'check',
      title: t('تم التحقق من بريدك الإلكتروني', 'Email verified'),
      message: confirmedMessage(link.account, viewer),
      canResend: false,
    };
  }
  if (link.reason === 'expired') {
    const signedInWithAddress = !!viewer?.email;
    return {
      tone: 'warning',
      icon: 'timer',
      title: t('انتهت صلاحية الرابط', 'Link expired'),
      message: expiredMessage(signedInWithAddress, resent),
      canResend: signedInWithAddress && !resent,
    };
  }
  return {
    tone: 'danger',
    icon: 'close',
    title: t('تعذّر تأكيد البريد الإلكتروني', 'Could not verify your email'),
    message: t(
      'تعذّر التحقق من بريدك الإلكتروني. حاول مرة أخرى أو تواصل مع الدعم إذا استمرت المشكلة.',
      'We could not verify your email. Try again or contact support if the issue persists.',
    ),
    canResend: false,
  };
}

function confirmedMessage(account: string | undefined, viewer: Viewer): string {
  if (account && viewer && viewer.username !== account) {
    const [confirmed, here] = [`@${account}`, `@${viewer.username}`];
    return t(
      `تم تأكيد بريد الحساب ${bidiIsolate(confirmed)}. أنت الآن داخل حساب آخر (${bidiIsolate(here)})، ولم يتغيّر فيه شيء.`,
      `The email of account ${confirmed} is confirmed. You are signed in to a different account (${here}) here, and nothing changed on it.`,
    );
  }
  if (account) {
    return t(
      `تم تأكيد بريد الحساب ${bidiIsolate(`@${account}`)} بنجاح.`,
      `The email of account @${account} is confirmed.`,
    );
  }
  return viewer
    ? t(
        'تم تأكيد بريدك الإلكتروني. يمكنك الآن الطلب والبيع والسحب.',
        'Your email is confirmed. You can now order, sell and withdraw.',
      )
    : t(
        'تم تأكيد بريدك الإلكتروني بنجاح. يمكنك الآن تسجيل الدخول والبدء في استخدام نوفيل.',
        'Your email is confirmed. You can now sign in and start using Nuvel.',
      );
}

function expiredMessage(signedInWithAddress: boolean, resent: boolean): string {
  if (!signedInWithAddress) {
    return t(
      'انتهت صلاحية رابط التحقق. افتح صفحة التحقق على المتصفح من هاتفك للحصول على رابط جديد.',
      "The verification link expired. Open the verification page in your phone's browser to request a fresh link.",
    );
  }
  return resent
    ? t(
        'تم إرسال رابط جديد إلى بريدك الإلكتروني. تحقق من بريدك (ومجلد الرسائل غير المرغوب فيها) خلال دقائق.',
        'A fresh link was sent to your email. Check your inbox (and spam folder) within a few minutes.',
      )
    : t(
        'انتهت صلاحية رابط التحقق. اضغط أدناه لإرسال رابط جديد إلى بريدك.',
        'The verification link expired. Tap below to send a fresh one to your email.',
      );
}
