import { t } from '../words';

const PROVIDER_NAMES: Record<string, string> = { google: 'Google', facebook: 'Facebook' };

const MESSAGES: Record<string, (provider?: string) => string> = {
  invalid_credentials: () =>
    t(
      'البريد الإلكتروني أو كلمة المرور غير صحيحة. إن نسيت كلمة المرور فاضغط «نسيت كلمة المرور»، وإن أنشأت الحساب عبر Google فاستخدم زر Google.',
      'Incorrect email or password. If you forgot it, tap "Forgot password"; if you created the account with Google, use the Google button.',
    ),
  social_only: socialOnlyMessage,
  account_locked: () =>
    t(
      'أُقفل الحساب مؤقتاً بعد محاولات خاطئة كثيرة. حاول بعد ٣٠ دقيقة، أو أعد تعيين كلمة المرور الآن.',
      'Account temporarily locked after too many wrong attempts. Try again in 30 minutes, or reset your password now.',
    ),
  email_taken: () =>
    t(
      'هذا البريد مسجّل في نوفيل مسبقاً. سجّل الدخول به، أو أعد تعيين كلمة المرور إن نسيتها. إن كنت عطّلت حسابك، فتسجيل الدخول يتيح لك إعادة تفعيله.',
      'This email is already registered on Nuvel. Sign in with it, or reset your password if you forgot it. If you deactivated your account, signing in lets you reactivate it.',
    ),
  terms_required: () =>
    t(
      'لإنشاء حساب جديد عبر Google وافق على الشروط أولاً: من شاشة «إنشاء حساب» فعّل الموافقة ثم اضغط «المتابعة عبر Google».',
      'To create a new account with Google, accept the Terms first: on the sign-up screen turn on the agreement, then tap "Continue with Google".',
    ),
  username_taken: () =>
    t(
      'اسم المستخدم هذا محجوز. اختر اسماً آخر.',
      'This username is taken. Please choose a different one.',
    ),
  password_breached: () =>
    t(
      'ظهرت كلمة المرور هذه في تسريبات بيانات معروفة وليست آمنة. اختر كلمة مرور أخرى.',
      "This password has appeared in known data breaches and isn't safe to use. Please choose a different one.",
    ),
  verify_code_wrong: () =>
    t(
      'الرمز غير صحيح. تأكّد من الرمز في أيٍّ من رسائل نوفيل الأخيرة.',
      "That code isn't right. Check the code in any of your recent emails from Nuvel.",
    ),
  verify_code_locked: () =>
    t(
      'محاولات خاطئة كثيرة. اطلب رسالة جديدة ثم استخدم الرمز الجديد.',
      'Too many wrong tries. Request a new email and use the new code.',
    ),
  verify_code_missing: () =>
    t(
      'لا يوجد رمز صالح لحسابك. اطلب رسالة تأكيد جديدة.',
      "There's no valid code for your account. Request a new confirmation email.",
    ),
  verify_code_unavailable: () =>
    t(
      'تعذّر التحقق من الرمز الآن. استخدم الرابط في الرسالة أو حاول بعد قليل.',
      "We couldn't check the code right now. Use the link in the email, or try again shortly.",
    ),
};

function socialOnlyMessage(provider = ''): string {
  if (provider === 'apple') {
    return t(
      'سجّلت عبر Apple، لذلك ليس لهذا الحساب كلمة مرور. استخدم زر Apple في تطبيق الآيفون، أو «نسيت كلمة المرور» لإضافة كلمة مرور.',
      'You signed up with Apple, so this account has no password. Use the Apple button in the iPhone app, or "Forgot password" to add one.',
    );
  }
  const name = PROVIDER_NAMES[provider];
  if (!name) {
    return t(
      'هذا الحساب ليس له كلمة مرور. استخدم «نسيت كلمة المرور» لإنشاء واحدة.',
      'This account has no password. Use "Forgot password" to create one.',
    );
  }
  return t(
    `هذا الحساب أُنشئ عبر ${name} وليس له كلمة مرور. استخدم زر ${name}، أو «نسيت كلمة المرور» لإضافة كلمة مرور.`,
    `This account was created with ${name} and has no password. Use the ${name} button, or "Forgot password" to add one.`,
  );
}

/** Words for a refused sign-in, by the server's code; null for a code that has none. */
export function signInRefusalMessage(code: string, provider?: string): string | null {
  return Object.hasOwn(MESSAGES, code) ? (MESSAGES[code]?.(provider) ?? null) : null;
}
