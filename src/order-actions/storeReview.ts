import { distributionChannel } from '@/core/config';
import { getItem, setItem } from '@/device/keyValue';
import { requestStoreReview, storeReviewAvailable } from '@/device/storeReview';

const LAST_ASK_KEY = 'nuvel.in_app_review.last_ask';
const COUNT_KEY = 'nuvel.in_app_review.count';
const MOST_ASKS = 3;
const BETWEEN_ASKS_MS = 90 * 86_400_000;

/**
 * At a happy moment, asks for a rating of the app in its store: rarely, and in installs from Google
 * Play only. True when the store's prompt ran; it never fails.
 */
export async function maybeAskForReview(): Promise<boolean> {
  try {
    if (distributionChannel() !== 'play' || !(await shouldAskForReview())) return false;
    if (!(await storeReviewAvailable())) return false;
    // Before the prompt, so that one that fails counts, too.
    await markAsked(Date.now());
    return await requestStoreReview();
  } catch {
    return false;
  }
}

export async function shouldAskForReview(now = Date.now()): Promise<boolean> {
  try {
    const [count, lastAsk] = await Promise.all([getItem(COUNT_KEY), getItem(LAST_ASK_KEY)]);
    if (Number(count) >= MOST_ASKS) return false;
    return !lastAsk || now - Number(lastAsk) >= BETWEEN_ASKS_MS;
  } catch {
    return false;
  }
}

async function markAsked(now: number): Promise<void> {
  try {
    const count = Number(await getItem(COUNT_KEY)) + 1;
    await Promise.all([setItem(LAST_ASK_KEY, String(now)), setItem(COUNT_KEY, String(count))]);
  } catch {
    // Asked all the same.
  }
}
