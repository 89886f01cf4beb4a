import { appState } from './appState';
import { choose } from './browserDialog';
import { isRtl } from './direction';
import { showNotificationCard } from './notificationCard';
import type { NotificationPermission, PushMessage, PushPermission } from './push';
import { apiLevel, mayAsk, noteAnswer, notificationsOn } from './pushState';
import { deviceSwitch, isSandboxBuild } from './sandboxBuild';

const TOKEN_KEY = 'nuvel-sandbox.push-token';
const TAP_PREFIX = '#push=';

type Listeners<T> = Set<(value: T) => void>;

const messageListeners: Listeners<PushMessage> = new Set();
const tapListeners: Listeners<PushMessage> = new Set();
let backgroundHandler: ((message: PushMessage) => Promise<void>) | null = null;
let stream: EventSource | null = null;

/** A tapped notification in the page's address: at the start it launched the app. */
let launch = takeTap();
if (isSandboxBuild) {
  window.addEventListener('hashchange', () => {
    const message = takeTap();
    if (message) tell(tapListeners, message);
  });
}

function takeTap(): PushMessage | null {
  if (!isSandboxBuild || !location.hash.startsWith(TAP_PREFIX)) return null;
  const text = location.hash.slice(TAP_PREFIX.length);
  history.replaceState(history.state, '', location.pathname + location.search);
  try {
    return JSON.parse(decodeURIComponent(text)) as PushMessage;
  } catch {
    return null;
  }
}

function tell<T>(listeners: Listeners<T>, value: T): void {
  for (const listener of [...listeners]) listener(value);
}

function add<T>(listeners: Listeners<T>, listener: (value: T) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** In front, the app hears the message itself; otherwise the phone shows it, ready to be tapped. */
function receive(message: PushMessage): void {
  if (appState() === 'active') {
    tell(messageListeners, message);
    return;
  }
  backgroundHandler?.(message).catch(() => {});
  if (message.title && notificationsOn()) {
    showNotificationCard(message, () => tell(tapListeners, message));
  }
}

export async function pushPermission(): Promise<PushPermission> {
  return notificationsOn() ? 'authorized' : 'denied';
}

export async function pushToken(): Promise<string> {
  const state = deviceSwitch().pushToken;
  if (!isSandboxBuild || state === 'fails') throw new Error('The push service gave no token');
  if (state === 'hangs') return new Promise(() => {});
  const token = localStorage.getItem(TOKEN_KEY) ?? `browser-${crypto.randomUUID()}`;
  localStorage.setItem(TOKEN_KEY, token);
  if (!stream) {
    stream = new EventSource(`/sandbox/push/stream?device=${encodeURIComponent(token)}`);
    stream.addEventListener('message', (event) => receive(JSON.parse(event.data) as PushMessage));
  }
  return token;
}

export async function deletePushToken(): Promise<void> {
  localStorage.removeItem(TOKEN_KEY);
  stream?.close();
  stream = null;
}

/** The stand-in never changes its token by itself. */
export function onPushToken(_listener: (token: string) => void): () => void {
  return () => {};
}

export function onPushMessage(listener: (message: PushMessage) => void): () => void {
  return add(messageListeners, listener);
}

export function onPushTap(listener: (message: PushMessage) => void): () => void {
  return add(tapListeners, listener);
}

export async function launchMessage(): Promise<PushMessage | null> {
  const message = launch;
  launch = null;
  return message;
}

export function setBackgroundMessageHandler(
  handler: (message: PushMessage) => Promise<void>,
): void {
  backgroundHandler = handler;
}

export function androidApiLevel(): number {
  return apiLevel();
}

export async function checkNotificationPermission(): Promise<boolean> {
  return notificationsOn();
}

export async function requestNotificationPermission(): Promise<NotificationPermission> {
  if (notificationsOn()) return 'granted';
  if (!mayAsk()) return 'never_ask_again';
  const allowed = await choose({
    title: isRtl
      ? 'هل تسمح لنوفيل بإرسال الإشعارات إليك؟'
      : 'Allow Nuvel to send you notifications?',
    choices: [{ label: isRtl ? 'السماح' : 'Allow', value: true }],
    closeLabel: isRtl ? 'عدم السماح' : "Don't allow",
  });
  return noteAnswer(allowed === true);
}
