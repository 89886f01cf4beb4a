import { bidiIsolate } from '@/core/words';
import { formatIqd } from '@/ui/money';
import type { CheckoutMeta } from './gatewayCheckout';
import { notChargedLine } from './walletCheckTexts';

/** A loaded page whose server fails may be on its way to another address. */
export const HTTP_ERROR_GRACE_MS = 3000;

/** Whether an HTTP error ends the page: at once, after a while, or not. */
export function decideHttpError(
  status: number,
  loadedOnce: boolean,
  isMainAddress = true,
): 'ignore' | 'defer' | 'show' {
  if (!Number.isFinite(status) || status < 400) return 'ignore';
  if (!loadedOnce) return 'show';
  return status >= 500 && isMainAddress ? 'defer' : 'ignore';
}

/** How much is paid, and for what. */
export function checkoutHeaderLine(meta: CheckoutMeta | null, ar: boolean): string | null {
  const { amount, label } = meta ?? {};
  // A restored page may have been noted by another version of the app.
  const name = label?.trim();
  const parts = [
    amount && amount > 0 && Number.isFinite(amount) && formatIqd(amount, ar),
    name && bidiIsolate(name),
  ];
  return parts.filter(Boolean).join(' · ') || null;
}

/** Until when a saved order waits, and by whom it is paid; any other one waits for an hour. */
type Left = { payBy?: string | null; provider?: string | null };

export function leaveCheckoutBody(
  subjectKind: string | undefined,
  ar: boolean,
  { payBy, provider }: Left = {},
): string {
  const stays = () => {
    if (subjectKind !== 'order') {
      return ar
        ? 'لم يُخصم منك شيء حتى الآن، ويمكنك الدفع لاحقاً من الشاشة نفسها.'
        : 'Nothing has been charged yet, and you can pay later from the same screen.';
    }
    if (provider === 'zain_cash') {
      const stays = payBy
        ? notChargedLine(payBy, ar)
        : ar
          ? 'لم يُخصم منك شيء حتى الآن. يبقى طلبك في «طلباتي» لمدة ساعة.'
          : 'Nothing has been charged yet. Your order stays in Orders for one hour.';
      // Its page stays reserved for the buyer, and no other one opens meanwhile.
      return ar
        ? `${stays} يمكنك الدفع من جديد بعد نحو ١٥ دقيقة.`
        : `${stays} You can pay again after about 15 minutes.`;
    }
    if (payBy) return notChargedLine(payBy, ar);
    return ar
      ? 'لم يُخصم منك شيء حتى الآن. يبقى طلبك في «طلباتي» لمدة ساعة لتدفع لاحقاً بالضغط على «أكمل الدفع».'
      : 'Nothing has been charged yet. Your order stays in Orders for one hour so you can pay later with "Complete payment".';
  };
  const ifPaid = ar
    ? 'وإذا كنت قد دفعت بالفعل فسيتم تأكيد دفعك.'
    : 'If you already paid, it will still be confirmed.';
  return `${stays()} ${ifPaid}`;
}
