import { useEffect, useEffectEvent } from 'react';
import { isAppInBackground, listenAppForeground } from '@/core/appForeground';
import { useTabReturn, useTabVisible } from '@/core/tabPlace';
import { onNotificationsChanged } from '@/shell/state/notificationsChanged';

/** Whoever was away for less has missed nothing. */
const LONG_AWAY_MS = 2000;

type News = {
  /** For how long the person was out of the app; only after a return to it. */
  awayMs?: number;
};

/**
 * Calls back when a screen may be out of date: the person returns to the app, from a payment page or
 * to the screen's tab, or there are notifications. A screen out of sight waits for its return.
 */
export function useNews(reload: (news: News) => void, heedsNotifications = true): void {
  const visible = useTabVisible();
  const onReturn = useEffectEvent((awayMs: number) => {
    if (visible && awayMs > LONG_AWAY_MS) reload({ awayMs });
  });
  const onNotifications = useEffectEvent(() => {
    if (heedsNotifications && visible && !isAppInBackground()) reload({});
  });
  useTabReturn(() => reload({}));
  useEffect(() => {
    const stopListening = [listenAppForeground(onReturn), onNotificationsChanged(onNotifications)];
    return () => {
      for (const stop of stopListening) stop();
    };
  }, []);
}
