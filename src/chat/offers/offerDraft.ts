import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import type { CustomOfferDraft } from '@/core/api/messagesApi';
import { countOfLimit, formatCount, isAr, t, toAsciiDigits } from '@/core/words';
import { formatIqd, isValidIqdEntry, netEarningsHint, parseIqdAmount } from '@/ui/money';

const MAX_PRICE_IQD = 10_000_000;
const MAX_DAYS = 90;
const MIN_DESCRIPTION = 10;
export const MAX_DESCRIPTION = 2000;

/** An offer as it is being typed. */
export type OfferForm = { service: string; price: string; days: string; description: string };
export const NEW_OFFER: OfferForm = {
  service: '',
  price: '',
  days: formatCount(5),
  description: '',
};

/** An offer from before, to be sent again; what it lacks is as in a new one. */
export function formOf(offer: CustomOfferDraft): OfferForm {
  const { service_id: service, price_iqd, delivery_days, description } = offer;
  return {
    service,
    price: asTyped(price_iqd) ?? NEW_OFFER.price,
    days: asTyped(delivery_days) ?? NEW_OFFER.days,
    description: description ?? NEW_OFFER.description,
  };
}

const asTyped = (number: number | undefined) =>
  number ? t(formatCount(number), String(number)) : undefined;

/** Null while it is no whole amount: "25000.50" must not become two and a half million. */
export function typedPrice({ price }: OfferForm): number | null {
  return isValidIqdEntry(price) ? parseIqdAmount(price) : null;
}

/** What the form says, once all of it is within the limits. */
export function offerFrom(
  form: OfferForm,
  service_id: string | undefined,
): CustomOfferDraft | null {
  const price_iqd = typedPrice(form);
  const delivery_days = Number(/^\s*(\d+)/.exec(toAsciiDigits(form.days))?.[1]);
  const description = form.description.trim();
  const isWhole =
    service_id !== undefined &&
    price_iqd !== null &&
    isWithin(price_iqd, MIN_PAYMENT_IQD, MAX_PRICE_IQD) &&
    isWithin(delivery_days, 1, MAX_DAYS) &&
    isWithin(description.length, MIN_DESCRIPTION, MAX_DESCRIPTION);
  return isWhole ? { service_id, price_iqd, delivery_days, description } : null;
}

const isWithin = (value: number, least: number, most: number) => value >= least && value <= most;

export function priceHint(form: OfferForm): string {
  const price = typedPrice(form);
  if (price !== null && price > MAX_PRICE_IQD) {
    return t(`الحد الأعلى ${formatIqd(MAX_PRICE_IQD, true)}`, 'Max 10,000,000 IQD');
  }
  const range = t(
    `من ${formatCount(MIN_PAYMENT_IQD)} إلى ${formatIqd(MAX_PRICE_IQD, true)}`,
    '5,000 to 10,000,000 IQD',
  );
  return (price !== null && netEarningsHint(form.price, isAr)) || range;
}

export const daysHint = () =>
  t(`من ${formatCount(1)} إلى ${formatCount(MAX_DAYS)} يوماً`, `1 to ${MAX_DAYS} days`);

export function descriptionHint({ description }: OfferForm): string {
  const { length } = description.trim();
  if (length >= MIN_DESCRIPTION) return countOfLimit(length, MAX_DESCRIPTION);
  return t(
    `الحد الأدنى ${formatCount(MIN_DESCRIPTION)} أحرف`,
    `Minimum ${MIN_DESCRIPTION} characters`,
  );
}
