import { getItem, setItem } from '@/device/keyValue';

const PRIMING_KEY = 'nuvel.notification_priming_shown';
const DECLINED = 'declined:';
const ASK_AGAIN_AFTER_MS = 7 * 24 * 60 * 60 * 1000;

export async function hasSeenNotificationPriming(now = Date.now()): Promise<boolean> {
  try {
    const stored = await getItem(PRIMING_KEY);
    if (stored === 'true') return true;
    if (!stored?.startsWith(DECLINED)) return false;
    const declinedAt = Number(stored.slice(DECLINED.length));
    return Number.isFinite(declinedAt) && now - declinedAt < ASK_AGAIN_AFTER_MS;
  } catch {
    return false;
  }
}

export async function markNotificationPrimingSeen(): Promise<void> {
  await setItem(PRIMING_KEY, 'true');
}

/** The second "not now" ends the asking. */
export async function markNotificationPrimingDeclined(now = Date.now()): Promise<void> {
  const declinedBefore = (await getItem(PRIMING_KEY))?.startsWith(DECLINED);
  await setItem(PRIMING_KEY, declinedBefore ? 'true' : `${DECLINED}${now}`);
}
