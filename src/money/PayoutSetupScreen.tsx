import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function PayoutSetupScreen() {
  return <UnbuiltScreen title={t('حساب السحب', 'Payout account')} />;
}
