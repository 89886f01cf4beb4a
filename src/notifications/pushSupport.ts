import { FCM_ENABLED, hasGms } from '@/core/config';

/** Pushes travel through Google Play services; a phone without them gets none. */
export function pushSupported(): boolean {
  return FCM_ENABLED && hasGms();
}
