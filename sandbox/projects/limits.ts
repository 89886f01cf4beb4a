/** How many projects a buyer may have open, and post within a day. */
import type { ListingLimits } from '@/core/records/account';
import { jobs } from '../marketplace';
import { refuse } from '../refusals';
import { settingsOf } from '../system';
import { type Account, DAY_MS, defineTable, type World } from '../world';
import { fundedContractsOf } from './views';

/** `settings/limits` changes them; null is no limit. */
const LIMITS = {
  projects: 20 as number | null,
  projects_before_first_hire: 5 as number | null,
  projects_a_day: 10 as number | null,
};

/** Deleting a project leaves its post counted. */
export const posts = defineTable<{ id: string; client_id: string; at: number }>('project_posts');

export function projectLimits(world: World, { id }: Account): ListingLimits['projects'] {
  const limits = settingsOf(world, 'limits', LIMITS);
  const hired_before = fundedContractsOf(world, id).length > 0;
  const open = jobs(world).filter((one) => one.client_id === id && one.status === 'open');
  const recent = posts(world)
    .filter((one) => one.client_id === id && one.at > world.now() - DAY_MS)
    .map((one) => one.at);
  return {
    open: {
      used: open.length,
      limit: hired_before ? limits.projects : limits.projects_before_first_hire,
    },
    daily: {
      used: recent.length,
      limit: limits.projects_a_day,
      ...(recent.length > 0 && {
        frees_at: new Date(Math.min(...recent) + DAY_MS).toISOString(),
      }),
    },
    hired_before,
  };
}

export function refuseOverLimit(world: World, buyer: Account): void {
  const { open, daily } = projectLimits(world, buyer);
  const isFull = (meter: typeof open) => meter.used >= (meter.limit ?? Number.POSITIVE_INFINITY);
  if (isFull(open))
    throw refuse(
      409,
      'بلغت حدّ المشاريع المفتوحة. أغلق مشروعاً لم تعد تحتاجه، ثم انشر هذا.',
      'You have reached the limit of open projects. Close one that you no longer need, then post this one.',
    );
  if (isFull(daily))
    throw refuse(
      409,
      'بلغت حدّ النشر لليوم. حاول غداً.',
      "You've reached today's limit of new projects. Try again tomorrow.",
    );
}
