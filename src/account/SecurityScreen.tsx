import { useOpenScreen } from '@/core/openScreen';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { MenuScreen } from './MenuScreen';

export function SecurityScreen() {
  const open = useOpenScreen();
  const user = useAuthStore((state) => state.user);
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
          onPress: () => open({ kind: 'change_password' }),
        },
        {
          icon: 'mail',
          label: t('تغيير البريد الإلكتروني', 'Change email'),
          onPress: () => open({ kind: 'change_email' }),
        },
        {
          icon: 'two-factor',
          label: t('التحقق بخطوتين', 'Two-step verification'),
          badge: user?.is_totp_enabled ? t('مفعّل', 'On') : undefined,
          onPress: () => open({ kind: 'two_factor_enroll' }),
        },
        {
          icon: 'sessions',
          label: t('الجلسات النشطة', 'Active sessions'),
          onPress: () => open({ kind: 'active_sessions' }),
        },
      ]}
    />
  );
}
