import { baghdadFormat } from '@/core/dates';
import { AR_UNITS, arabicCount, numberFormat } from '@/core/words';

export const WALLET_COPY = {
  heading: { ar: 'قبل الدفع', en: 'Before you pay' },
  question: {
    ar: 'هل لديك بطاقة فيزا/ماستركارد، كي كارد، تطبيق سوبر كي، أو محفظة زين كاش؟',
    en: 'Do you have a Visa/Mastercard, Qi Card, the SuperQi app or a Zain Cash wallet?',
  },
  why: {
    ar: 'ستدفع في الصفحة الآمنة للوسيلة التي تختارها.',
    en: 'You pay on the secure page of the method you pick.',
  },
  yes: { ar: 'نعم، لدي', en: 'Yes, I have one' },
  no: { ar: 'لا، ليس لدي', en: "No, I don't" },
  guideHeading: { ar: 'كيف تحصل على وسيلة دفع', en: 'How to get a way to pay' },
  saveForLater: { ar: 'احفظ طلبي وادفع لاحقاً', en: 'Save my order and pay later' },
  continueToPay: {
    ar: 'لدي وسيلة دفع، تابع إلى الدفع',
    en: 'I have one, continue to payment',
  },
  back: { ar: 'رجوع', en: 'Back' },
  hireLater: { ar: 'حسناً، سأعود لاحقاً', en: "OK, I'll come back later" },
  hireLaterNote: {
    ar: 'عرض البائع يبقى على مشروعك. عندما تجهز، افتح صفحة العروض واضغط «وظّف وادفع».',
    en: 'The seller\'s proposal stays on your project. When you\'re ready, open the proposals page and tap "Hire and pay".',
  },
  savedTitle: { ar: 'حُفظ طلبك', en: 'Your order is saved' },
  nothingCharged: { ar: 'لم يُخصم منك أي مبلغ.', en: 'Nothing has been charged.' },
} as const;

/** The ways to pay that anybody can get. */
export const WALLET_GUIDE = [
  {
    key: 'superqi',
    title: { ar: 'تطبيق سوبر كي', en: 'The SuperQi app' },
    body: {
      ar: 'تطبيق من كي كارد على هاتفك. حمّله من متجر التطبيقات، وسجّل برقم هاتفك، واتبع خطوات تفعيل المحفظة فيه، ثم اشحن رصيدها. يُدفع به في صفحة دفع كي كارد.',
      en: 'A Qi Card app on your phone. Install it from your app store, sign up with your phone number, follow its steps to activate the wallet, then top it up. You pay with it on the Qi Card payment page.',
    },
  },
  {
    key: 'qi_card',
    title: { ar: 'بطاقة كي', en: 'A Qi Card' },
    body: {
      ar: 'إن كان راتبك أو راتبك التقاعدي يصلك على بطاقة كي فهي لديك. وإن لم تكن لديك، تُستخرج من منافذ كي كارد ووكلائها ببطاقة هويتك.',
      en: 'If your salary or pension is paid to a Qi Card, you already have one. If not, you can get one at a Qi Card outlet or agent with your ID.',
    },
  },
  {
    key: 'zain_cash',
    title: { ar: 'محفظة زين كاش', en: 'A Zain Cash wallet' },
    body: {
      ar: 'محفظة على رقم هاتفك. افتحها من تطبيق زين كاش أو لدى وكيل زين كاش، واشحن رصيدها لدى أحد الوكلاء.',
      en: 'A wallet on your phone number. Open it in the Zain Cash app or at a Zain Cash agent, and top it up at an agent.',
    },
  },
] as const;

/** How long a saved order is held: whole hours, from two days on whole days where they fit. */
export function holdLabel(minutes: number, ar: boolean): string {
  const hours = Math.max(1, Math.round(minutes / 60));
  if (hours >= 48 && hours % 24 === 0) {
    const days = hours / 24;
    if (!ar) return `${days} days`;
    return days === 2 ? 'يومين' : `${numberFormat(true).format(days)} أيام`;
  }
  if (!ar) return hours === 1 ? '1 hour' : `${hours} hours`;
  return hours === 1 ? 'ساعة واحدة' : arabicCount(hours, AR_UNITS.hour);
}

export function saveForLaterNote(minutes: number, ar: boolean): string {
  const hold = holdLabel(minutes, ar);
  return ar
    ? `نحفظ طلبك دون دفع لمدة ${hold}. ادفع خلالها من «طلباتي» بالضغط على «أكمل الدفع»، وبعدها يُلغى الطلب تلقائياً ويمكنك طلبه من جديد. لن يُخصم منك أي مبلغ قبل أن تدفع.`
    : `We keep your order unpaid for ${hold}. Pay within that time from My orders by tapping "Complete payment"; after that the order is cancelled automatically and you can order again. Nothing is charged until you pay.`;
}

/** Day and time in Baghdad, wherever the phone is; what is no date stays as it came. */
export const formatPayBy = (iso: string, ar: boolean): string => payBy(iso, ar) || iso;
const payBy = baghdadFormat(
  { day: 'numeric', month: 'long', hour: '2-digit', minute: '2-digit' },
  'en-GB',
);

/** Until when a saved order can be paid. */
export function payByLine(iso: string, ar: boolean): string {
  const when = formatPayBy(iso, ar);
  return ar
    ? `طلب محفوظ ولم يُدفع بعد. ادفع قبل ${when} بتوقيت بغداد، وبعدها يُلغى تلقائياً.`
    : `Saved and not paid yet. Pay before ${when} Baghdad time; after that it is cancelled automatically.`;
}

/** The same after a payment that did not happen. */
export function notChargedLine(iso: string, ar: boolean): string {
  return `${WALLET_COPY.nothingCharged[ar ? 'ar' : 'en']} ${payByLine(iso, ar)}`;
}
