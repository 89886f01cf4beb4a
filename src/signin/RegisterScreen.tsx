import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function RegisterScreen(_props: {
  onBackToLogin: () => void;
  onContactSupport: () => void;
}) {
  return <UnbuiltScreen root title={t('إنشاء حساب', 'Create an account')} />;
}
