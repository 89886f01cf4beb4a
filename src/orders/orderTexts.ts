import { baghdadFormat } from '@/core/dates';
import type { ServiceOrder } from '@/core/records/orders';
import type { PersonRef } from '@/core/records/people';
import { bidiIsolate, formatCount, t } from '@/core/words';

const SHORT_ID = 8;

/** What people call an order by. */
export function orderRef({ id, public_ref }: Pick<ServiceOrder, 'id' | 'public_ref'>): string {
  return public_ref || `#${id.slice(0, SHORT_ID)}`;
}

export function orderTitle({ service }: Pick<ServiceOrder, 'service'>): string {
  return service?.title || t('خدمة محذوفة', 'Deleted service');
}

type Named = Pick<PersonRef, 'first_name' | 'last_name' | 'username'>;

/** As both sides of an order read each other; empty for nobody. */
export function partyName(person: Partial<Named> | null | undefined): string {
  const { first_name = '', last_name = '', username = '' } = person ?? {};
  return `${first_name ?? ''} ${last_name ?? ''}`.trim() || username;
}

// ---- Dates: Baghdad's, so that both sides read the same day ----

const MOMENT = {
  month: 'short',
  day: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
  hour12: true,
} as const;
const moment = baghdadFormat(MOMENT);
const momentWithYear = baghdadFormat({ ...MOMENT, year: 'numeric' });

/** "Mar 14, 09:05 AM"; what is no date stays as it came. */
export function orderMoment(iso: string | number | null | undefined, withYear = false): string {
  const written = withYear ? momentWithYear(iso) : moment(iso);
  return written || (typeof iso === 'string' ? iso : '');
}

const shortDate = baghdadFormat({ month: 'short', day: 'numeric' });

/** Whether others can read the viewer's review yet. */
export function reviewPublishLine(
  visibleAt: string,
  rating: number | null | undefined,
  now: number,
): string {
  const date = Date.parse(visibleAt);
  if (!(date > now)) return t('تم نشر تقييمك', 'Your review is published');
  const day = shortDate(date);
  const stars = rating ? ` (★${bidiIsolate(formatCount(rating))})` : '';
  return t(
    `تقييمك${stars} يُنشر في ${day} أو عندما يقيّمك الطرف الآخر`,
    `Your review${stars} publishes on ${day} or when the other party reviews you`,
  );
}
