import { hasGms } from '@/core/config';
import { useOpenScreen } from '@/core/openScreen';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { openAppSettings } from '@/device/openAddress';
import { useUnreadStore } from '@/shell/state/unreadBadges';
import type { MenuItem } from './MenuRow';
import { MenuScreen } from './MenuScreen';
import { usePushSetting } from './usePushSetting';

export function NotificationSettingsScreen() {
  const open = useOpenScreen();
  const unread = useUnreadStore((state) => state.notifications);
  const push = pushItem(usePushSetting());
  return (
    <MenuScreen
      title={t('الإشعارات', 'Notifications')}
      items={[
        {
          icon: 'inbox',
          label: t('عرض الإشعارات', 'View notifications'),
          count: unread,
          onPress: () => open({ kind: 'notifications' }),
        },
        ...(push ? [push] : []),
        {
          icon: 'mail',
          label: t('إشعارات البريد', 'Email notifications'),
          onPress: () => open({ kind: 'email_prefs' }),
        },
      ]}
    />
  );
}

/** Nothing while it is not known what a phone with Play services allows. */
function pushItem({ state, enabling, enable }: ReturnType<typeof usePushSetting>): MenuItem | null {
  const row = { icon: 'phone', label: t('إشعارات الهاتف', 'Push notifications') } as const;
  switch (state) {
    case 'on':
      return {
        ...row,
        badge: t('مفعّلة', 'On'),
        disabled: enabling,
        onPress: () => void openAppSettings().catch(() => {}),
      };
    case 'off':
      return {
        ...row,
        subtitle: t(
          'فعّلها لتصلك الرسائل وتحديثات الطلبات فوراً.',
          'Turn on to get messages and order updates right away.',
        ),
        badge: t('متوقفة', 'Off'),
        badgeTone: 'neutral',
        disabled: enabling,
        onPress: enable,
      };
    case 'unavailable':
      if (hasGms()) return null;
      return {
        ...row,
        subtitle: t(
          'غير متاحة على هذا الهاتف. ستجد كل التنبيهات في جرس الإشعارات داخل التطبيق.',
          'Not available on this phone. You will find every alert in the in-app notification bell.',
        ),
        badge: t('غير متاحة', 'Unavailable'),
        badgeTone: 'neutral',
        onPress: explainMissingPush,
      };
  }
}

function explainMissingPush(): void {
  alert({
    title: t('إشعارات الهاتف غير متاحة', 'Push notifications unavailable'),
    message: t(
      'إشعارات الهاتف تحتاج خدمات Google Play، وهي غير موجودة على هذا الهاتف. الرسائل وتحديثات الطلبات تصلك كاملة داخل التطبيق: افتح جرس الإشعارات أو صفحة الرسائل، وتصلك أيضاً على بريدك الإلكتروني.',
      'Push notifications need Google Play services, which this phone does not have. Messages and order updates still reach you in the app (open the notification bell or Messages) and by email.',
    ),
  });
}
