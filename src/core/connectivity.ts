import { isAxiosError, isCancel } from 'axios';
import { create } from 'zustand';
import { isFileGone } from '@/device/upload';
import { listenAppForeground } from './appForeground';

/** Waits before the first, second, third and every later probe of an offline period. */
const PROBE_DELAYS_MS = [3000, 6000, 12_000, 15_000] as const;
const LAST_DELAY = PROBE_DELAYS_MS.length - 1;

/** Offline: the last call got no answer at all, and none has come since. */
export const useConnectivity = create<{ offline: boolean }>(() => ({ offline: false }));

const reconnectListeners = new Set<() => void>();
let probe: (() => Promise<unknown>) | null = null;
let probeTimer: ReturnType<typeof setTimeout> | null = null;
let delayIndex = 0;
let stopListening: (() => void) | null = null;

export function setConnectivityProbe(send: () => Promise<unknown>): void {
  probe = send;
}

/**
 * No answer came, be it for a time-out or a dead network; a call that was cancelled, or never went out
 * as its file is gone, does not count.
 */
export function isNoResponseError(failure: unknown): boolean {
  return isAxiosError(failure) && !failure.response && !isCancel(failure) && !isFileGone(failure);
}

export function onReconnect(listener: () => void): () => void {
  reconnectListeners.add(listener);
  return () => {
    reconnectListeners.delete(listener);
  };
}

export function markOffline(): void {
  if (useConnectivity.getState().offline) return;
  useConnectivity.setState({ offline: true });
  delayIndex = 0;
  scheduleProbe();
  stopListening = listenAppForeground(() => void runProbe());
}

export function markOnline(): void {
  if (!useConnectivity.getState().offline) return;
  useConnectivity.setState({ offline: false });
  disarmProbe();
  delayIndex = 0;
  stopListening?.();
  stopListening = null;
  for (const listener of [...reconnectListeners]) {
    try {
      listener();
    } catch {
      // The others still hear of it.
    }
  }
}

function disarmProbe(): void {
  if (probeTimer) clearTimeout(probeTimer);
  probeTimer = null;
}

function scheduleProbe(): void {
  if (probeTimer) return;
  const delay = PROBE_DELAYS_MS[Math.min(delayIndex, LAST_DELAY)];
  delayIndex += 1;
  probeTimer = setTimeout(() => void runProbe(), delay);
}

async function runProbe(): Promise<void> {
  disarmProbe();
  if (!probe) return;
  await probe().catch(() => undefined);
  if (useConnectivity.getState().offline) scheduleProbe();
}
