import type { BuyerRequest, BuyerRequestOffer } from '@/core/records/projects';
import { AR_UNITS, counted, say } from '@/core/words';
import { formatCount, formatIqd } from '@/ui/money';
import type { StatusTone } from '@/ui/StatusPill';

const DAY_MS = 86_400_000;

type StatusMeta = { ar: string; en: string; tone: StatusTone };

export const REQUEST_STATUS_META: Record<BuyerRequest['status'], StatusMeta> = {
  open: { ar: 'مفتوح', en: 'Open', tone: 'open' },
  filled: { ar: 'تم الاختيار', en: 'Filled', tone: 'done' },
  expired: { ar: 'منتهي', en: 'Expired', tone: 'muted' },
  cancelled: { ar: 'ملغى', en: 'Cancelled', tone: 'danger' },
};

export const OFFER_STATUS_META: Record<BuyerRequestOffer['status'], StatusMeta> = {
  pending: { ar: 'بانتظار قرارك', en: 'Awaiting you', tone: 'active' },
  accepted: { ar: 'مقبول', en: 'Accepted', tone: 'done' },
  rejected: { ar: 'مرفوض', en: 'Declined', tone: 'danger' },
};

/** What a pill says; a status that its table lacks speaks for itself. */
export function statusMark<Status extends string>(
  table: Record<Status, StatusMeta>,
  status: Status,
  unknownTone: StatusTone,
): { label: string; tone: StatusTone } {
  const meta = Object.hasOwn(table, status) ? table[status] : undefined;
  return meta ? { label: say(meta), tone: meta.tone } : { label: status, tone: unknownTone };
}

export function canDecideOffer(
  offer: Pick<BuyerRequestOffer, 'status'>,
  request: Pick<BuyerRequest, 'status'>,
): boolean {
  return offer.status === 'pending' && request.status === 'open';
}

/** Begun days count; 0 when the time has passed or can't be read. */
export function daysUntilExpiry(expiry: string, now: number): number {
  const left = Date.parse(expiry) - now;
  return left > 0 ? Math.ceil(left / DAY_MS) : 0;
}

export const countedDays = (days: number) => counted(days, AR_UNITS.day, 'day');

export function formatBudgetRange(min: number, max: number, arabic: boolean): string {
  return min === max
    ? formatIqd(min, arabic)
    : `${formatCount(min, arabic)} – ${formatIqd(max, arabic)}`;
}

/** Those that wait for an answer first, and the newest before the older ones. */
export function sortOffersForBuyer(offers: readonly BuyerRequestOffer[]): BuyerRequestOffer[] {
  const sentAt = ({ created_at }: BuyerRequestOffer) => Date.parse(created_at) || 0;
  const waits = ({ status }: BuyerRequestOffer) => Number(status === 'pending');
  return [...offers].sort((a, b) => waits(b) - waits(a) || sentAt(b) - sentAt(a));
}
