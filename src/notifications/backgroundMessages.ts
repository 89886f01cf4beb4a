import { setBackgroundMessageHandler } from '@/device/push';
import { pushSupported } from './pushSupport';

/** A push can start the app without a screen; such starts are counted, so that they don't count as crashes. */
export function registerBackgroundMessageHandler(recordStart: () => Promise<void>): void {
  if (pushSupported()) setBackgroundMessageHandler(recordStart);
}
