import { refreshSession } from '../api/client';
import { listenAppForeground } from '../appForeground';
import { hasGms } from '../config';
import { closeWs, openWs, wsClient } from '../live/wsClient';
import { quietly, sessionNeighbours } from './neighbours';
import { scheduleRefresh } from './refreshSchedule';
import { getSecureItem, SECURE_KEYS } from './tokenStore';

/** After more time away than this the token is replaced on return. */
const REFRESH_AFTER_AWAY_MS = 1_200_000;

/** There while the services run. */
let stopListening: (() => void) | null = null;

/** Starts what runs while somebody is signed in: live connection, push, checks on each return. */
export function setupForegroundRefresh(askForNotifications: () => void): void {
  if (stopListening) return;
  const stop = listenAppForeground((awayMs) => void quietly(() => returned(awayMs)));
  stopListening = stop;
  void openWs();
  void setUpPush(() => {
    // The person may have left while the phone was being asked.
    if (stopListening === stop) askForNotifications();
  });
}

export function stopSignedInServices(): void {
  stopListening?.();
  stopListening = null;
  closeWs();
}

async function returned(awayMs: number): Promise<void> {
  void wsClient.ensureConnected();
  if (awayMs <= REFRESH_AFTER_AWAY_MS) return;
  if (!(await getSecureItem(SECURE_KEYS.REFRESH_TOKEN))) return;
  await refreshSession();
  if (stopListening) await scheduleRefresh();
}

async function setUpPush(askForNotifications: () => void): Promise<void> {
  const push = sessionNeighbours();
  const register = () => void quietly(() => push.registerForPush());
  const settled = () => void quietly(() => push.markNotificationPrimingSeen());
  try {
    if (await push.hasSeenNotificationPriming()) return register();
    const permission = await push.getPushPermissionState();
    if (permission === 'on') {
      settled();
      register();
    } else if (permission === 'off') {
      askForNotifications();
    } else if (!hasGms()) {
      settled();
    }
  } catch {
    register();
  }
}
