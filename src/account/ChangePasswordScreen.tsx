import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ChangePasswordScreen() {
  return <UnbuiltScreen title={t('تغيير كلمة المرور', 'Change password')} />;
}
