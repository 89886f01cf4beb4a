import { getApiError } from '@/core/api/errors';
import { usersApi } from '@/core/api/usersApi';
import { useOpenScreen } from '@/core/openScreen';
import { isStaff } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { writeAccount } from '@/core/session/writeAccount';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useSingleRun } from '@/ui/useSingleRun';
import { exportMyData } from './dataExport';
import type { MenuItem } from './MenuRow';
import { MenuScreen } from './MenuScreen';

export function PrivacyScreen() {
  const open = useOpenScreen();
  const user = useAuthStore((state) => state.user);
  const presence = usePresenceItem();
  const [exporting, runExport] = useSingleRun();
  return (
    <MenuScreen
      title={t('الخصوصية والأمان', 'Privacy & security')}
      items={[
        ...(user && !isStaff(user) ? [presence] : []),
        {
          icon: 'lock',
          label: t('الأمان', 'Security'),
          subtitle: t(
            'كلمة المرور، التحقق بخطوتين، الجلسات النشطة',
            'Password, two-step verification, active sessions',
          ),
          badge: user?.is_totp_enabled ? t('مفعّل', 'Two-step on') : undefined,
          onPress: () => open({ kind: 'security' }),
        },
        {
          icon: 'blocked',
          label: t('المستخدمون المحظورون', 'Blocked users'),
          onPress: () => open({ kind: 'blocked_users' }),
        },
        {
          icon: 'privacy',
          label: t('تنزيل نسخة من بياناتي', 'Download my data'),
          subtitle: exporting ? t('نجمع بياناتك…', 'Collecting your data…') : undefined,
          disabled: exporting,
          onPress: () => void runExport(exportMyData),
        },
      ]}
    />
  );
}

function presenceSubtitle(hidden: boolean): string {
  return hidden
    ? t(
        'تظهر غير متصل دائماً ولا يظهر آخر ظهورك',
        'You always appear offline and your last seen is hidden.',
      )
    : t(
        'يرى الآخرون «متصل الآن» و«آخر ظهور». تظهر غير متصل بعد ٥ دقائق من مغادرة التطبيق',
        'Others see "Online now" and "Last seen". You appear offline 5 minutes after leaving the app.',
      );
}

/** The switch shows what the server has, not what was asked of it. */
function usePresenceItem(): MenuItem {
  const hidden = useAuthStore((state) => state.user?.hide_presence === true);
  const [saving, run] = useSingleRun();

  const handleTogglePresence = () =>
    run(async () => {
      try {
        await writeAccount(() => usersApi.updateProfile({ hide_presence: !hidden }), {
          known: { hide_presence: !hidden },
          isDone: (fresh) => fresh.hide_presence === !hidden,
        });
      } catch (error) {
        alert({ title: t('تعذّر الحفظ', "Couldn't save"), message: getApiError(error) });
      }
    });

  return {
    icon: 'eye',
    label: t('إظهار أنني متصل', "Show that I'm online"),
    subtitle: presenceSubtitle(hidden),
    switchChecked: !hidden,
    disabled: saving,
    onPress: handleTogglePresence,
  };
}
