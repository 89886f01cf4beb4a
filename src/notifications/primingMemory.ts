import { deviceValue } from '@/device/deviceValue';

const DECLINED = 'declined:';
const ASK_AGAIN_AFTER_MS = 7 * 24 * 60 * 60 * 1000;

/** "true", or when the person said "not now". */
const answer = deviceValue('nuvel.notification_priming_shown', String);

export async function hasSeenNotificationPriming(now = Date.now()): Promise<boolean> {
  const stored = await answer.read();
  if (!stored?.startsWith(DECLINED)) return stored === 'true';
  const declinedAt = Number(stored.slice(DECLINED.length));
  return Number.isFinite(declinedAt) && now - declinedAt < ASK_AGAIN_AFTER_MS;
}

export const markNotificationPrimingSeen = () => answer.write('true');

/** The second "not now" ends the asking. */
export async function markNotificationPrimingDeclined(now = Date.now()): Promise<void> {
  const declinedBefore = (await answer.read())?.startsWith(DECLINED);
  await answer.write(declinedBefore ? 'true' : `${DECLINED}${now}`);
}
