import { Platform } from 'react-native';
import { version } from '../config';

/** The app's name in the server's record of a session. */
export const APP_AGENT = 'ZuzevIzuvev';

/** How the app names itself to the server, on every call. */
export const APP_HEADERS: Record<string, string> = {
  'X-Client': 'nuvel-mobile',
  'X-App-Version': `nuvel-android/${version}`,
  // A browser keeps this one for itself and complains about anybody who sets it.
  ...(Platform.OS === 'web' ? {} : { 'User-Agent': `${APP_AGENT}/${version} (Android)` }),
};
