import { MILESTONE_REVIEW, ORDER_REVIEW } from '@/core/orders/reviewTime';
import { AR_UNITS, arabicCount } from '@/core/words';
import { clearanceDaysText } from '@/ui/money';

export type GuideStep = { title: string; body: string };

/** How earnings reach their seller. `minLabel`: the least withdrawal, written as money. */
export function withdrawalGuideSteps(minLabel: string, ar: boolean): GuideStep[] {
  return ar ? arabicSteps(minLabel) : englishSteps(minLabel);
}

const englishSteps = (minLabel: string): GuideStep[] => [
  {
    title: 'When money reaches your balance',
    body: `For a service order, when the buyer accepts the delivery, or ${ORDER_REVIEW.en} after the delivery if they do not reply. For a project milestone, when it is approved, or ${MILESTONE_REVIEW.en} after you submit it. A tip, as soon as it is paid. Earnings from orders the buyer paid by card become withdrawable ${clearanceDaysText(false)} after release, because the bank can reverse a card payment in that time.`,
  },
  {
    title: 'Fees',
    body: 'Nuvel keeps 10% of each completed order. There is no fee on cancelled or refunded orders, and no withdrawal fee. From 14 November 2026 the 10% also applies to tips.',
  },
  {
    title: 'Add a payout account',
    body: 'Qi Card: the SuperQi wallet registered to your phone number, or the 10- or 12-digit account number printed on the card (front or back) and shown in the Qi app, not the 16-digit card number. Or a Zain Cash wallet. A Rafidain Mastercard in SuperQi works too. The account must be in your own name, or in the name of a close family member whom you declare.',
  },
  {
    title: 'Request a withdrawal',
    body: `On the Earnings page (Payments on the website), enter an amount or choose "Withdraw all". The minimum is ${minLabel}, and your email must be verified.`,
  },
  {
    title: 'The transfer',
    body: 'We send it, usually within 5 working days. Your Payments page then shows the last 4 digits of the account and the transfer reference.',
  },
  {
    title: 'Keeping your earnings safe',
    body: 'Changing your payout details needs a link we email you, and withdrawals to the new details wait 48 hours.',
  },
];

const arabicSteps = (minLabel: string): GuideStep[] => [
  {
    title: 'متى يصل المال إلى رصيدك',
    body: `في طلبات الخدمات: عندما يقبل المشتري التسليم، أو بعد ${ORDER_REVIEW.ar} من التسليم إن لم يرد. في مراحل المشاريع: عند اعتماد المرحلة، أو بعد ${MILESTONE_REVIEW.ar} من تسليمها. والإكرامية فور دفعها. أرباح الطلبات التي دفعها المشتري ببطاقة تُتاح للسحب بعد ${clearanceDaysText(true)} من تحريرها، لأن البنك قد يسترجع الدفعة خلالها.`,
  },
  {
    title: 'الرسوم',
    body: 'يأخذ نوفيل ١٠٪ من كل طلب مكتمل. لا رسوم على الطلبات الملغاة أو المستردة، ولا رسوم على السحب. ابتداءً من ١٤ تشرين الثاني ٢٠٢٦ تُطبَّق نسبة ١٠٪ على الإكراميات أيضاً.',
  },
  {
    title: 'أضف حساب استلام',
    body: 'كي كارد: محفظة سوبر كي المسجّلة برقم هاتفك، أو رقم الحساب المكوّن من ١٠ أو ١٢ رقماً، وهو مطبوع على البطاقة (على وجهها أو ظهرها) وموجود في تطبيق كي، وليس رقم البطاقة المكوّن من ١٦ رقماً. أو محفظة زين كاش. وماستركارد الرافدين المضافة في سوبر كي مقبولة أيضاً. يجب أن يكون الحساب باسمك، أو باسم أحد أفراد عائلتك المقرّبين بعد أن تصرّح بصلة القرابة.',
  },
  {
    title: 'اطلب السحب',
    body: `من صفحة الأرباح (المدفوعات في الموقع) اكتب المبلغ أو اختر «سحب الكل». الحد الأدنى ${minLabel}، ويلزم أن يكون بريدك الإلكتروني مؤكَّداً.`,
  },
  {
    title: 'التحويل',
    body: 'نحوّل المبلغ عادةً خلال ٥ أيام عمل، وتظهر في صفحة المدفوعات آخر ٤ أرقام من الحساب ورقم عملية التحويل.',
  },
  {
    title: 'حماية أرباحك',
    body: 'تغيير بيانات الاستلام يحتاج تأكيداً من رابط نرسله إلى بريدك، وتنتظر السحوبات إلى البيانات الجديدة ٤٨ ساعة.',
  },
];

/** Why card earnings wait. */
export function clearingNote(days: number, ar: boolean): string {
  return ar
    ? `«قيد التسوية (بطاقة)»: أرباح من طلبات دفعها المشتري ببطاقة، وتُتاح للسحب بعد ${arabicCount(days, AR_UNITS.day)} من تحريرها لأن البنك قد يسترجع الدفعة خلالها.`
    : `"On hold (card)": earnings from orders the buyer paid by card become withdrawable ${days} ${days === 1 ? 'day' : 'days'} after release, because the bank can reverse a card payment in that time.`;
}

export function payoutNote(clearanceDays: number, ar: boolean): string {
  const days = clearanceDaysText(ar, clearanceDays);
  return ar
    ? `يصبح المبلغ متاحاً للسحب بعد قبول المشتري للتسليم (وبعد ${days} إن دفع ببطاقة)، ثم نحوّله يدوياً إلى حساب استلام الأرباح، وعادةً خلال ٥ أيام عمل من طلبك.`
    : `Money becomes available once the buyer accepts the delivery (${days} later if they paid by card); after you request a payout we usually transfer it manually within 5 working days.`;
}
