import { useEffect, useEffectEvent } from 'react';
import { listenAppForeground } from '@/core/appForeground';
import { useLastKnown } from '@/core/live/lastKnown';
import { useTabVisible } from '@/core/tabPlace';
import {
  enablePushNotifications,
  getPushPermissionState,
  type PushPermissionState,
} from '@/notifications/pushRegistration';
import { useSingleRun } from '@/ui/useSingleRun';

/** Whether this phone may notify: as last seen at once, then as the phone says. */
export function usePushSetting() {
  const permission = useLastKnown<PushPermissionState>('device.push-permission', 'unavailable');
  const [enabling, run] = useSingleRun();

  const read = useEffectEvent(async () => {
    permission.set(await getPushPermissionState());
  });
  const visible = useTabVisible();
  useEffect(() => {
    if (!visible) return;
    void read();
    // The person may come back from the phone's own settings.
    return listenAppForeground(() => void read());
  }, [visible]);

  const enable = () =>
    run(async () => {
      const answer = await enablePushNotifications();
      // A try that failed says nothing about what the phone allows.
      if (answer === 'on' || answer === 'off') permission.set(answer);
    });

  return { state: permission.value, enabling, enable };
}
