import { version } from '../config';
import { api, asEndedSession } from './client';
import { path } from './path';

/** Both calls give the whole response. */
export const pushTokensApi = {
  register: ({ deviceId, token }: { deviceId: string; token: string }) =>
    api.post('/push-tokens', {
      device_id: deviceId,
      platform: 'android',
      token,
      app_version: `nuvel-android/${version}`,
    }),
  unregister: (deviceId: string, endedSession?: string) =>
    api.delete(path`/push-tokens/${deviceId}`, asEndedSession(endedSession)),
};
