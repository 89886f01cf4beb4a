import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function LoginScreen(_props: {
  onBack: () => void;
  onSignUp: () => void;
  onForgotPassword: () => void;
  onContactSupport: () => void;
}) {
  return <UnbuiltScreen root title={t('تسجيل الدخول', 'Sign in')} />;
}
