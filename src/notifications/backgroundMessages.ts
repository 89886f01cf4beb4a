import { setBackgroundMessageHandler } from '@/device/push';
import { pushSupported } from './pushSupport';

/** A push can start the app without a screen; such starts are counted, so that they don't count as crashes. */
export function registerBackgroundMessageHandler(): void {
  if (!pushSupported()) return;
  setBackgroundMessageHandler(async () => {
    const { recordHeadlessStart } = await import('@/shell/codeUpdates/launchRecord');
    await recordHeadlessStart();
  });
}
