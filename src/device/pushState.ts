// What the stand-in for a phone's notification system remembers, in the browser build alone.
import type { NotificationPermission } from './push';
import { deviceSwitch } from './sandboxBuild';

const STATE_KEY = 'nuvel-sandbox.notifications';
const DEFAULT_API_LEVEL = 35;
/** The first Android that asks before an app may show notifications. */
const ASKING_API_LEVEL = 33;
/** After this many refusals Android doesn't show its question any more. */
const MAX_REFUSALS = 2;

type State = { on?: boolean; refusals?: number };

function read(): State {
  try {
    return JSON.parse(localStorage.getItem(STATE_KEY) ?? '{}') as State;
  } catch {
    return {};
  }
}

function write(state: State): void {
  localStorage.setItem(STATE_KEY, JSON.stringify(state));
}

export function apiLevel(): number {
  return deviceSwitch().androidApiLevel ?? DEFAULT_API_LEVEL;
}

export function notificationsOn(): boolean {
  return read().on ?? apiLevel() < ASKING_API_LEVEL;
}

export function setNotificationsOn(on: boolean): void {
  write({ ...read(), on });
}

export function mayAsk(): boolean {
  return (read().refusals ?? 0) < MAX_REFUSALS;
}

export function noteAnswer(allowed: boolean): NotificationPermission {
  const refusals = (read().refusals ?? 0) + (allowed ? 0 : 1);
  write({ on: allowed, refusals });
  if (allowed) return 'granted';
  return refusals < MAX_REFUSALS ? 'denied' : 'never_ask_again';
}
