/** How many listings a seller may have, and send, at a time. */
import type { FastifyInstance } from 'fastify';
import type { LimitMeter, ListingLimits } from '@/core/records/account';
import { baghdadDateTime } from '@/ui/baghdadTime';
import { type ServiceRow, services } from '../marketplace';
import { projectLimits } from '../projects/limits';
import { refuse } from '../refusals';
import { settingsOf } from '../system';
import { DAY_MS, mustBeSignedIn, type World } from '../world';

/** `settings/limits` changes them; null is no limit. */
const LIMITS = {
  listings: 25 as number | null,
  in_review: 5 as number | null,
  listings_a_day: 10 as number | null,
};

/**
 * Read again for each check, so a changed setting holds from the next request without a restart.
 */
const limitsOf = (world: World) => settingsOf(world, 'limits', LIMITS);

/** Drafts and archived listings take no place, and a rejected one has lost its own. */
const COUNTED = ['active', 'paused', 'pending_review', 'needs_revision'];

/**
 * A null limit is never full. The comparison is >= because `used` can exceed a limit that was
 * lowered later, and a limit of 0 is full from the start.
 */
const isFull = ({ used, limit }: LimitMeter) => typeof limit === 'number' && used >= limit;

/** Of the last 24 hours; the oldest makes room first. */
function daily(world: World, times: (string | null | undefined)[], limit: number | null) {
  // A missing time becomes an empty string, which parses to NaN. NaN fails the comparison below,
  // so listings that were never sent drop out by themselves.
  const recent = times
    .map((time) => Date.parse(time ?? ''))
    .filter((time) => time > world.now() - DAY_MS)
    .sort((a, b) => a - b);
  // Picks the submission whose expiry brings the count below the limit. With a limit of 2 and
  // three recent times, index 1 is chosen: once that one has expired, a single one is left. Below
  // the limit it is simply the oldest. Without a limit the index lies past the end, so there is no
  // time to name.
  const oldest = recent[Math.max(0, recent.length - (limit ?? 0))];
  const frees_at = oldest === undefined ? null : new Date(oldest + DAY_MS).toISOString();
  return { used: recent.length, limit, frees_at };
}

/**
 * The daily count looks at counted listings alone, so archiving one that was sent today frees its
 * place. Each listing brings a single time, however often it was sent.
 */
function serviceMeters(world: World, listings: ServiceRow[]): ListingLimits['services'] {
  const limits = limitsOf(world);
  const counted = listings.filter((one) => COUNTED.includes(one.status));
  return {
    total: { used: counted.length, limit: limits.listings },
    review_queue: {
      used: counted.filter((one) => one.status === 'pending_review').length,
      limit: limits.in_review,
    },
    daily: daily(
      world,
      counted.map((one) => one.submitted_for_review_at),
      limits.listings_a_day,
    ),
  };
}

const listingsOf = (world: World, personId: string) =>
  services(world).filter((one) => one.freelancer_id === personId);

/** A listing that was sent before has its place already. */
export function refuseOverLimit(world: World, row: ServiceRow): void {
  // Compares by identity, so `row` has to be the stored object; a copy would be counted against
  // itself.
  const others = listingsOf(world, row.freelancer_id).filter((one) => one !== row);
  const { total, review_queue, daily: today } = serviceMeters(world, others);
  // The first full meter decides the message: total, then review queue, then day. Only the last
  // one frees itself with time, so it alone returns a retry_at.
  if (isFull(total))
    throw refuse(
      409,
      `وصلت إلى حد الخدمات في مستواك (${total.limit}). احذف خدمة لم تعد تحتاجها ثم أرسل هذه.`,
      `You have reached the listing limit of your level (${total.limit}). Delete one that you no longer need, then send this one.`,
    );
  if (isFull(review_queue))
    throw refuse(
      409,
      `وصلت إلى حد الخدمات بانتظار المراجعة (${review_queue.limit}). أرسل هذه بعد صدور قرار في إحداها.`,
      `You have reached the limit of listings waiting for review (${review_queue.limit}). Send this one when one of them is decided.`,
    );
  if (!isFull(today)) return;
  // Arabic first, then English, to match the order of the two messages.
  const [ar, en] = [true, false].map((arabic) => baghdadDateTime(today.frees_at, arabic));
  throw refuse(
    409,
    `وصلت إلى حد الإرسال في اليوم (${today.limit}). يمكنك إرسال هذه بعد ${ar} بتوقيت بغداد.`,
    `You have reached the limit of listings sent in a day (${today.limit}). You can send this one after ${en}, Baghdad time.`,
    { body: { retry_at: today.frees_at } },
  );
}

/**
 * Here all listings of the person are counted, whereas refuseOverLimit leaves out the one being
 * sent.
 */
export function register(app: FastifyInstance, world: World): void {
  app.get('/users/me/limits', (request): ListingLimits => {
    const me = mustBeSignedIn(request);
    return {
      services: serviceMeters(world, listingsOf(world, me.id)),
      projects: projectLimits(world, me),
    };
  });
}
