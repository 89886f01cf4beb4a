import type { RemoteMessage } from '@react-native-firebase/messaging';
// biome-ignore lint/correctness/useReactNativePlatformComponents: every phone of this app is an Android one
import { PermissionsAndroid, Platform } from 'react-native';
import { arrivals } from './arrivals';

export type PushMessage = {
  data: Record<string, unknown>;
  title?: string;
  body?: string;
};

/** Anything but the first two means: no notifications. */
export type PushPermission = 'authorized' | 'provisional' | 'denied';
export type NotificationPermission = 'granted' | 'denied' | 'never_ask_again';

type Remover = () => void;

/** The client throws in a build without a push project, so it is asked for at each use. */
function client() {
  const library =
    require('@react-native-firebase/messaging') as typeof import('@react-native-firebase/messaging');
  return { ...library, messaging: library.getMessaging() };
}

function toMessage(message: RemoteMessage): PushMessage {
  return {
    data: message.data ?? {},
    title: message.notification?.title,
    body: message.notification?.body,
  };
}

/** A phone without the push client hears nothing, which is no failure. */
function listen(subscribe: () => Remover): Remover {
  try {
    return subscribe();
  } catch {
    return () => {};
  }
}

export async function pushPermission(): Promise<PushPermission> {
  const { messaging, hasPermission, AuthorizationStatus } = client();
  const status = await hasPermission(messaging);
  if (status === AuthorizationStatus.AUTHORIZED) return 'authorized';
  return status === AuthorizationStatus.PROVISIONAL ? 'provisional' : 'denied';
}

/** May never settle on a phone with a bad connection: callers limit their wait. */
export async function pushToken(): Promise<string> {
  const { messaging, getToken } = client();
  return getToken(messaging);
}

export async function deletePushToken(): Promise<void> {
  const { messaging, deleteToken } = client();
  await deleteToken(messaging);
}

export function onPushToken(listener: (token: string) => void): Remover {
  return listen(() => {
    const { messaging, onTokenRefresh } = client();
    return onTokenRefresh(messaging, listener);
  });
}

/** Messages that arrive while the app is in front. */
export function onPushMessage(listener: (message: PushMessage) => void): Remover {
  return listen(() => {
    const { messaging, onMessage } = client();
    return onMessage(messaging, (message) => listener(toMessage(message)));
  });
}

/** Taps on a notification that bring the running app to the front. */
export function onPushTap(listener: (message: PushMessage) => void): Remover {
  return listen(() => {
    const { messaging, onNotificationOpenedApp, getInitialNotification } = client();
    return onNotificationOpenedApp(messaging, (message) => {
      if (!arrivals().takeTap()) return;
      // The client keeps this tap, and would name it in place of the next that starts the app.
      void getInitialNotification(messaging);
      listener(toMessage(message));
    });
  });
}

/** The notification whose tap brought the app to the front, unless it was told of before. */
export async function launchMessage(): Promise<PushMessage | null> {
  if (!arrivals().takeTap()) return null;
  const { messaging, getInitialNotification } = client();
  const message = await getInitialNotification(messaging);
  return message ? toMessage(message) : null;
}

/** To be set while the code loads: a message can start the app without a screen. */
export function setBackgroundMessageHandler(
  handler: (message: PushMessage) => Promise<void>,
): void {
  try {
    const { messaging, setBackgroundMessageHandler: set } = client();
    set(messaging, (message) => handler(toMessage(message)));
  } catch {
    // No push client in this build: nothing will arrive.
  }
}

/** Below 33 (Android 13) there is no notification permission to ask for. */
export function androidApiLevel(): number {
  return Number(Platform.Version);
}

export function checkNotificationPermission(): Promise<boolean> {
  return PermissionsAndroid.check('android.permission.POST_NOTIFICATIONS');
}

export function requestNotificationPermission(): Promise<NotificationPermission> {
  return PermissionsAndroid.request('android.permission.POST_NOTIFICATIONS');
}
