import { minPaymentLabel } from '@/checkout/checkoutMethods';
import type { PriceHint } from '@/core/api/servicesApi';
import { isAr } from '@/core/words';
import { netEarningsHint } from '@/ui/money';
import {
  type PriceBand,
  priceGuideLine,
  priceHintLine,
  priceStatus,
  priceStatusText,
} from '../prices/priceTexts';

/** What helps with a price: before typing what is usual, then a likely slip or what remains. */
export function priceHelperLine(
  priceText: string,
  hint: PriceHint | null,
  band: PriceBand | null,
): string {
  return priceText.trim() === ''
    ? priceGuideLine(band) || priceHintLine(hint, 'service') || minPaymentLabel(isAr)
    : priceStatusText(priceStatus(priceText, hint)) || (netEarningsHint(priceText, isAr) ?? '');
}
