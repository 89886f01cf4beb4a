import { pushTokensApi } from '@/core/api/pushTokensApi';
import { FCM_ENABLED } from '@/core/config';
import { onSessionEnd } from '@/core/personalMemory';
import { getOrCreateDeviceId } from '@/core/session/deviceId';
import { withTimeout } from '@/core/timeout';
import { openAppSettings } from '@/device/openAddress';
import {
  androidApiLevel,
  checkNotificationPermission,
  deletePushToken,
  onPushMessage,
  onPushTap,
  onPushToken,
  pushPermission,
  pushToken,
  requestNotificationPermission,
} from '@/device/push';
import { receivePushInFront } from './arrivingPushes';
import { pushSupported } from './pushSupport';
import { openTappedPush } from './pushTaps';

const TOKEN_TIMEOUT_MS = 15_000;
/** Android 13, the first that asks before an app may notify. */
const ASKING_API_LEVEL = 33;

export type PushPermissionState = 'on' | 'off' | 'unavailable';

let removeListeners: (() => void) | null = null;
let unregistration: Promise<string | null> | null = null;
/** Counts the goodbyes: a registration that one of them overtakes must not go through. */
let goodbyes = 0;
onSessionEnd(stopListening);

export async function getPushPermissionState(): Promise<PushPermissionState> {
  if (!pushSupported()) return 'unavailable';
  try {
    const permission = await pushPermission();
    return permission === 'authorized' || permission === 'provisional' ? 'on' : 'off';
  } catch {
    return 'unavailable';
  }
}

async function mayNotify(ask: boolean): Promise<boolean> {
  if (androidApiLevel() < ASKING_API_LEVEL) return true;
  if (await checkNotificationPermission()) return true;
  return ask && (await requestNotificationPermission()) === 'granted';
}

async function sendToken(token: string): Promise<void> {
  await pushTokensApi.register({ deviceId: await getOrCreateDeviceId(), token });
}

function listen(): void {
  if (removeListeners) return;
  const removers = [
    onPushToken((token) => void sendToken(token).catch(() => {})),
    onPushMessage(receivePushInFront),
    onPushTap(openTappedPush),
  ];
  removeListeners = () => {
    for (const remove of removers) remove();
  };
}

/** Signs this device up for the person's pushes. Never fails, and asks for permission only when told to. */
export async function registerForPush({ requestPermission = false } = {}): Promise<void> {
  if (!pushSupported()) return;
  const goodbyesBefore = goodbyes;
  try {
    // Otherwise the last person's goodbye would take the new registration off the server again.
    await unregistration;
    if (!(await mayNotify(requestPermission))) return;
    if (goodbyes !== goodbyesBefore) return;
    // Before the token is there: the server may know it from an earlier start.
    listen();
    const sending = pushToken().then(async (token) => {
      if (token && goodbyes === goodbyesBefore) await sendToken(token);
    });
    // Nobody waits longer; a token that comes later is sent all the same.
    await withTimeout(sending, TOKEN_TIMEOUT_MS, 'push token');
  } catch {
    // The next start of the app tries again.
  }
}

function stopListening(): void {
  goodbyes += 1;
  removeListeners?.();
  removeListeners = null;
}

async function sayGoodbye(endedSession: string | undefined): Promise<string | null> {
  const deviceId = await getOrCreateDeviceId().catch(() => null);
  if (!deviceId || !FCM_ENABLED) return deviceId;
  try {
    await pushTokensApi.unregister(deviceId, endedSession);
  } catch {
    await dropToken();
  }
  return deviceId;
}

/** A server that could not be told goes on sending the last person's messages to this phone. */
async function dropToken(): Promise<void> {
  if (!pushSupported()) return;
  await withTimeout(deletePushToken(), TOKEN_TIMEOUT_MS, 'push token').catch(() => {});
}

/**
 * Ends this device's pushes, in the name of a session that this phone has left, where its token is
 * given. Gives the device's id, never fails; callers at one time share a run.
 */
export function unregisterFromPush(endedSession?: string): Promise<string | null> {
  stopListening();
  unregistration ??= sayGoodbye(endedSession).finally(() => {
    unregistration = null;
  });
  return unregistration;
}

async function leadToSettings(): Promise<'settings'> {
  await openAppSettings().catch(() => {});
  return 'settings';
}

/** Turns notifications on from the app's settings; "settings": it is now up to the phone's own page. */
export async function enablePushNotifications(): Promise<PushPermissionState | 'settings'> {
  if (!pushSupported()) return 'unavailable';
  try {
    if ((await getPushPermissionState()) !== 'on') {
      if (androidApiLevel() < ASKING_API_LEVEL) return await leadToSettings();
      const answer = await requestNotificationPermission();
      if (answer === 'never_ask_again') return await leadToSettings();
      if (answer !== 'granted') return 'off';
      // Allowed to the app, yet switched off for it on the phone's own page.
      if ((await getPushPermissionState()) !== 'on') return await leadToSettings();
    }
    void registerForPush();
    return 'on';
  } catch {
    return 'unavailable';
  }
}
