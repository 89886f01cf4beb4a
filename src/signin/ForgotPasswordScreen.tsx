import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ForgotPasswordScreen(_props: { onBackToLogin: () => void }) {
  return <UnbuiltScreen root title={t('نسيت كلمة المرور', 'Forgot password')} />;
}
