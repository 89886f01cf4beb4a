import { choose } from './browserDialog';
import { coverApp } from './coveredApp';
import { isRtl } from './direction';
import { notificationsOn, setNotificationsOn } from './pushState';

/**
 * Browser only. The phone's settings page of this app, as far as the app depends on it. As on a
 * phone, the caller goes on at once and hears of the return by the state of the app.
 */
export async function showAppSettings(): Promise<void> {
  coverApp(true);
  void changeSettings().finally(() => coverApp(false));
}

async function changeSettings(): Promise<void> {
  const on = notificationsOn();
  const next = await choose({
    title: isRtl ? 'إعدادات الهاتف: نوفيل' : 'Phone settings: Nuvel',
    text: on
      ? isRtl
        ? 'الإشعارات مسموحة.'
        : 'Notifications are allowed.'
      : isRtl
        ? 'الإشعارات غير مسموحة.'
        : 'Notifications are not allowed.',
    choices: [
      on
        ? { label: isRtl ? 'إيقاف الإشعارات' : 'Turn notifications off', value: false }
        : { label: isRtl ? 'السماح بالإشعارات' : 'Allow notifications', value: true },
    ],
    closeLabel: isRtl ? 'العودة إلى التطبيق' : 'Back to the app',
  });
  if (next !== null) setNotificationsOn(next);
}
