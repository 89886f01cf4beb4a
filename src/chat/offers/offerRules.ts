import { baghdadFormat } from '@/core/dates';
import type { CustomOffer } from '@/core/records/messages';
import { AR_UNITS, arabicCount } from '@/core/words';

const MINUTE_MS = 60_000;
const HOUR_MINUTES = 60;
const DAY_MINUTES = 24 * HOUR_MINUTES;

/** An offer whose time is over has expired, also before the server says so. */
export function offerStatusNow(offer: CustomOffer, now: number): CustomOffer['status'] {
  const isOver = Date.parse(offer.expires_at ?? '') <= now;
  return offer.status === 'pending' && isOver ? 'expired' : offer.status;
}

export function withLiveOfferStatus(offer: CustomOffer, now: number): CustomOffer {
  const status = offerStatusNow(offer, now);
  return status === offer.status ? offer : { ...offer, status };
}

/** Accepted, but the order that it became is not paid yet. */
export function offerAwaitingPayment(offer: CustomOffer): boolean {
  return offer.status === 'accepted' && !!offer.order_id && offer.order_status === 'pending';
}

type TimeLeft = { unit: 'day' | 'hour' | 'minute'; n: number };

/**
 * In the largest whole unit, rounded down; null when there is no time left or no end. An offer that
 * was made just now still has all of its days.
 */
export function offerTimeLeft(expiresAt: string | undefined, now: number): TimeLeft | null {
  const left = Date.parse(expiresAt ?? '') - now;
  if (!(left > 0)) return null;
  const minutes = Math.floor(left / MINUTE_MS);
  if (minutes >= DAY_MINUTES) {
    return { unit: 'day', n: Math.floor((minutes + HOUR_MINUTES) / DAY_MINUTES) };
  }
  if (minutes >= HOUR_MINUTES) return { unit: 'hour', n: Math.floor(minutes / HOUR_MINUTES) };
  return { unit: 'minute', n: Math.max(1, minutes) };
}

export function offerTimeLeftLine(
  expiresAt: string | undefined,
  now: number,
  ar: boolean,
): string | null {
  const left = offerTimeLeft(expiresAt, now);
  if (!left) return null;
  const { unit, n } = left;
  return ar
    ? `ينتهي خلال ${arabicCount(n, AR_UNITS[unit])}`
    : `Expires in ${n} ${unit}${n === 1 ? '' : 's'}`;
}

export function offerExpiredOnLine(expiresAt: string | undefined, ar: boolean): string | null {
  const day = baghdadDay(expiresAt, ar);
  if (!day) return null;
  return ar ? `انتهى في ${day}` : `Expired on ${day}`;
}

const baghdadDay = baghdadFormat({ day: 'numeric', month: 'long', year: 'numeric' }, 'en-GB');
