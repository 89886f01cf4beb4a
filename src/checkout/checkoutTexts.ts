import { isAr, t } from '@/core/words';
import { paymentMethodName } from '@/ui/transactionTexts';
import type { CheckoutMethod } from './checkoutMethods';

/** A method as the picker names it. */
export const checkoutProviderLabel = (method: CheckoutMethod) => paymentMethodName(method, isAr)!;

const BUTTON_LABELS: Record<CheckoutMethod, (amount: string) => string> = {
  qi_card: (amount) => t(`ادفع ${amount} عبر كي كارد`, `Pay ${amount} with Qi Card`),
  zain_cash: (amount) => t(`ادفع ${amount} عبر زين كاش`, `Pay ${amount} with Zain Cash`),
  switch: (amount) => t(`ادفع ${amount} بالبطاقة`, `Pay ${amount} by card`),
  fib: (amount) => t(`ادفع ${amount} عبر FIB`, `Pay ${amount} with FIB`),
};

/** What a pay button says: how much, and how. */
export function checkoutButtonLabel(method: CheckoutMethod, amount: string): string {
  return BUTTON_LABELS[method](amount);
}

/** Shown under a chosen Qi Card. */
export const QI_CARD_CHECKOUT_NOTE = {
  ar: 'لا تحتاج حساباً في كي كارد: ادفع بأي بطاقة فيزا / ماستركارد من أي بنك، أو ببطاقة كي كارد، في صفحة كي كارد الآمنة. قد يطلب منك بنكك رمز تحقق، ولا يطّلع نوفيل على بيانات البطاقة. إذا اخترت «تطبيق سوبر كي» وبقيت الصفحة على التحميل، ارجع واختر الدفع ببيانات البطاقة أو امسح رمز QR.',
  en: "No Qi Card account needed: pay with any Visa / Mastercard from any bank, or a Qi Card, on Qi Card's secure page. Your bank may ask for a code; Nuvel never sees your card details. If you pick the SuperQi app and the page keeps loading, go back and pay with your card details or scan the QR code.",
};

const CARD_NOTE = {
  ar: 'ستُفتح صفحة الدفع الآمنة لإدخال بطاقتك لدى Switch، وقد يطلب منك بنكك رمز تحقق. لا يطّلع نوفيل على بيانات البطاقة.',
  en: 'A secure page opens where you enter your card with Switch; your bank may ask for a code. Nuvel never sees your card details.',
};
const CARD_NOTE_BESIDE_QI_CARD = {
  ar: ' تعمل هنا بطاقات كل البنوك، ومنها بطاقات كي كارد، ويقبلها خيار «كي كارد» أيضاً.',
  en: ' Cards from every bank work here, Qi Card cards included; the "Qi Card" option takes them too.',
};

export function cardNote(qiCardAccepted: boolean): string {
  const more = qiCardAccepted ? CARD_NOTE_BESIDE_QI_CARD : { ar: '', en: '' };
  return t(CARD_NOTE.ar + more.ar, CARD_NOTE.en + more.en);
}
