import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function EmailVerifyHandler() {
  return <UnbuiltScreen root title={t('تأكيد البريد', 'Email confirmation')} />;
}
