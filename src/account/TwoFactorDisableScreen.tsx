import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function TwoFactorDisableScreen() {
  return <UnbuiltScreen title={t('إيقاف التحقق بخطوتين', 'Turn off two-step sign-in')} />;
}
