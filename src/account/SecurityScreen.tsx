import { useNavStore } from '@/core/navigation';
import { useAuthStore } from '@/core/session/authStore';
import { useScreenTab } from '@/core/tabPlace';
import { t } from '@/core/words';
import { MenuScreen } from './MenuScreen';

export function SecurityScreen() {
  const tab = useScreenTab();
  const user = useAuthStore((state) => state.user);
  const opens = (kind: string) => () => useNavStore.getState().pushScreen(tab, { kind });
  return (
    <MenuScreen
      title={t('الأمان', 'Security')}
      items={[
        {
          icon: 'lock',
          label:
            user?.has_password === false
              ? t('تعيين كلمة مرور', 'Set a password')
              : t('تغيير كلمة المرور', 'Change password'),
          onPress: opens('change_password'),
        },
        {
          icon: 'mail',
          label: t('تغيير البريد الإلكتروني', 'Change email'),
          onPress: opens('change_email'),
        },
        {
          icon: 'two-factor',
          label: t('التحقق بخطوتين', 'Two-step verification'),
          badge: user?.is_totp_enabled ? t('مفعّل', 'On') : undefined,
          onPress: opens('two_factor_enroll'),
        },
        {
          icon: 'sessions',
          label: t('الجلسات النشطة', 'Active sessions'),
          onPress: opens('active_sessions'),
        },
      ]}
    />
  );
}
