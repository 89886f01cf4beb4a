import { listenAppForeground } from '../appForeground';
import { closeWs, openWs, wsClient } from '../live/wsClient';
import { quietly, sessionNeighbours } from './neighbours';
import { scheduleRefresh, stopRefreshSchedule } from './refreshSchedule';
import { refreshSession } from './tokenRefresh';
import { getSecureItem, SECURE_KEYS } from './tokenStore';

/** After more time away than this the token is replaced on return. */
const REFRESH_AFTER_AWAY_MS = 1_200_000;

/** There while the services run. */
let stopListening: (() => void) | null = null;

/** What runs while somebody is signed in: fresh tokens, live connection, push, checks on each return. */
export function startSignedInServices(askForNotifications: () => void): void {
  void scheduleRefresh();
  if (stopListening) return;
  const stop = listenAppForeground((awayMs) => void quietly(() => returned(awayMs)));
  stopListening = stop;
  void openWs();
  const ask = () => {
    // The person may have left while the phone was being asked.
    if (stopListening === stop) askForNotifications();
  };
  void quietly(() => sessionNeighbours().startPush(ask));
}

export function stopSignedInServices(): void {
  stopRefreshSchedule();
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
