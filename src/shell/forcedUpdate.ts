import { holdsRecoveryCodes } from '@/account/twoFactorSetup';
import { isPaying } from '@/checkout/gatewayCheckout';
import { restartBetweenRefreshes } from '@/core/session/tokenRefresh';
import { reloadCode } from '@/device/codeUpdates';

/** Least time in the background after which a forced update is applied on return. */
const FORCED_UPDATE_ABSENCE_MS = 600000;

let forcedUpdateReady = false;

export function noteForcedUpdateReady(result: { forced?: boolean }): void {
  if (result.forced === true) forcedUpdateReady = true;
}

export function applyForcedUpdateAfterAbsence(
  msAway: number,
  reload: () => unknown = () => restartBetweenRefreshes(reloadCode),
): void {
  // Who pays in another app, or looks up a code, may be away for long and must find the page again.
  if (!forcedUpdateReady || msAway < FORCED_UPDATE_ABSENCE_MS) return;
  if (isPaying() || holdsRecoveryCodes()) return;
  forcedUpdateReady = false;
  const start = async () => reload();
  start().catch(() => {});
}
