import { hasGms } from '@/core/config';
import {
  hasSeenNotificationPriming,
  markNotificationPrimingDeclined,
  markNotificationPrimingSeen,
} from './primingMemory';
import { getPushPermissionState, registerForPush } from './pushRegistration';

/** At each sign-in and start: signs this device up, or calls back when its person was never asked. */
export async function startPush(ask: () => void): Promise<void> {
  const wanted = await mayRegister(ask).catch(() => true);
  if (wanted) await registerForPush();
}

async function mayRegister(ask: () => void): Promise<boolean> {
  if (await hasSeenNotificationPriming()) return true;
  const permission = await getPushPermissionState();
  if (permission === 'off') ask();
  // Without Play services there is nothing to ask for, now or later.
  if (permission === 'on' || (permission === 'unavailable' && !hasGms())) {
    await markNotificationPrimingSeen();
  }
  return permission === 'on';
}

export function notePrimingAnswer(seen: boolean): Promise<unknown> {
  return seen ? markNotificationPrimingSeen() : markNotificationPrimingDeclined();
}
