import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function TwoFactorEnrollScreen() {
  return <UnbuiltScreen title={t('تفعيل التحقق بخطوتين', 'Turn on two-step sign-in')} />;
}
