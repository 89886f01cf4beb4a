import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function DeleteAccountScreen() {
  return <UnbuiltScreen title={t('حذف الحساب', 'Delete account')} />;
}
