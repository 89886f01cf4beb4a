import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ChangeEmailScreen() {
  return <UnbuiltScreen title={t('تغيير البريد الإلكتروني', 'Change email')} />;
}
