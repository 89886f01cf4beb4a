import { paymentMethodName } from '@/ui/transactionTexts';

export const UNPAID_COPY = {
  chip: { ar: 'بانتظار دفعك', en: 'Waiting for your payment' },
  confirming: { ar: 'ننتظر تأكيد دفعك', en: 'Confirming your payment' },
  noNeedToPay: {
    ar: 'لا حاجة إلى الدفع مجدداً. يتحدّث الطلب فور وصول التأكيد.',
    en: 'There is no need to pay again. The order updates as soon as the confirmation arrives.',
  },
  notPaidYet: { ar: 'لم أدفع بعد', en: "I haven't paid yet" },
  pay: { ar: 'أكمل الدفع', en: 'Complete payment' },
  existsTitle: {
    ar: 'لديك طلب غير مدفوع لهذه الخدمة',
    en: 'You have an unpaid order for this service',
  },
  existsBody: {
    ar: 'لم يكتمل دفع طلبك السابق لهذه الخدمة. أكمل دفعه بدل فتح عملية دفع جديدة.',
    en: 'Your earlier order for this service was not paid. Complete its payment instead of starting a new one.',
  },
  cancelAndNew: {
    ar: 'إلغاء الطلب السابق وطلب جديد',
    en: 'Cancel the earlier order and order again',
  },
  homeTitle: { ar: 'طلب بانتظار دفعك', en: 'An order is waiting for your payment' },
  homeTitleMany: { ar: 'طلبات بانتظار دفعك', en: 'Orders waiting for your payment' },
} as const;

/** "25,000 IQD with Qi Card"; the amount comes formatted. */
export function unpaidPayLine(
  amount: string,
  provider: string | null | undefined,
  ar: boolean,
): string {
  const gateway = paymentMethodName(provider, ar);
  if (ar) return gateway ? `المبلغ ${amount} عبر ${gateway}` : `المبلغ ${amount}`;
  return gateway ? `${amount} with ${gateway}` : amount;
}

/** Before somebody pays for a service that they have paid for already. */
export function paidSiblingNote(publicRef: string | null | undefined, ar: boolean): string {
  if (ar) {
    const where = publicRef ? `في الطلب ${publicRef}` : 'في طلب آخر';
    return `دفعت لهذه الخدمة ${where}. هذا طلب منفصل لم يُدفع، ودفعه يعني أنك تشتري الخدمة مرة ثانية. ألغِه إن لم تكن تحتاجه.`;
  }
  const where = publicRef ? `in order ${publicRef}` : 'in another order';
  return `You already paid for this service ${where}. This is a separate, unpaid order: paying it buys the service a second time. Cancel it if you don't need it.`;
}

/** Hours and minutes on the phone's own clock, in Latin digits in both languages. */
export function paymentWaitClock(wait: string): string {
  const moment = new Date(wait);
  return [moment.getHours(), moment.getMinutes()]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
}

export function describePaymentWait(wait: string, ar: boolean): string {
  const time = paymentWaitClock(wait);
  return ar
    ? `يمكنك الدفع من جديد أو إلغاء الطلب عند الساعة ${time}. إن كانت صفحة الدفع السابقة ما زالت مفتوحة على هاتفك فأكمل الدفع فيها.`
    : `You can pay again or cancel the order at ${time}. If the last payment page is still open on your phone, finish paying there.`;
}
