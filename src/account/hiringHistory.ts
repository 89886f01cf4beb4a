import { useEffect, useEffectEvent } from 'react';
import { buyerRequestsApi } from '@/core/api/buyerRequestsApi';
import { jobsApi } from '@/core/api/jobsApi';
import { useLastKnown } from '@/core/live/lastKnown';
import { sessionNumber } from '@/core/personalMemory';
import { cachedRead } from '@/core/reads/readCache';
import { useTabVisible } from '@/core/tabPlace';
import { deviceValue } from '@/device/deviceValue';

const LEGACY_REQUESTS_REUSE_MS = 600_000;
const POSTED_PROJECTS_REUSE_MS = 300_000;

/** Nobody can add such a request any more, so one empty answer is the last word. */
export async function hasLegacyBuyerRequests(userId: string): Promise<boolean> {
  const hasNone = deviceValue(`nuvel.no_buyer_requests:${userId}`, String);
  if ((await hasNone.read()) === '1') return false;
  const requests = await cachedRead(
    `buyer-requests/my:${userId}`,
    () => buyerRequestsApi.myRequests(),
    { ttlMs: LEGACY_REQUESTS_REUSE_MS, volatile: false },
  );
  if (requests.length > 0) return true;
  await hasNone.write('1');
  return false;
}

export async function hasPostedProjects(userId: string): Promise<boolean> {
  const { jobs, total } = await cachedRead(
    `jobs/my-posted:${userId}`,
    () => jobsApi.getMyJobs({ page: 1, page_size: 1 }),
    { ttlMs: POSTED_PROJECTS_REUSE_MS },
  );
  return total > 0 || jobs.length > 0;
}

/**
 * A flag in the last-known cache that follows its question, which is asked each time the screen is
 * looked at: one that was opened from there may have changed the answer.
 */
function useAnsweredFlag(
  key: string,
  atFirst: boolean,
  ask: (userId: string) => Promise<boolean>,
  userId: string | null,
): boolean {
  const flag = useLastKnown(key, atFirst);
  const keep = useEffectEvent(flag.set);
  const question = useEffectEvent(ask);
  const visible = useTabVisible();
  useEffect(() => {
    if (!userId || !visible) return;
    let current = true;
    const askedIn = sessionNumber();
    question(userId).then(
      (answer) => {
        if (current) keep(answer, askedIn);
      },
      // The rows stay as they were.
      () => {},
    );
    return () => {
      current = false;
    };
  }, [userId, visible]);
  return flag.value;
}

/** What a member has asked sellers for so far. */
export function useHiringHistory(memberId: string | null, buying: boolean) {
  const hasRequests = useAnsweredFlag(
    'profile.has-buyer-requests',
    false,
    hasLegacyBuyerRequests,
    memberId,
  );
  const hasProjects = useAnsweredFlag(
    'profile.has-posted-projects',
    true,
    hasPostedProjects,
    buying ? memberId : null,
  );
  return { hasBuyerRequests: hasRequests, hasPostedProjects: hasProjects };
}
