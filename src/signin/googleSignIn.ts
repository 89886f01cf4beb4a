import { GOOGLE_SIGNIN_ENABLED, hasGms } from '@/core/config';

export function googleSignInAvailable(): boolean {
  return GOOGLE_SIGNIN_ENABLED && hasGms();
}
