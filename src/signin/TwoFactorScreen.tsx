import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function TwoFactorScreen() {
  return <UnbuiltScreen root title={t('التحقق بخطوتين', 'Two-step sign-in')} />;
}
