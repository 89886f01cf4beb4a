import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function HowItWorksScreen() {
  return <UnbuiltScreen title={t('كيف يعمل نوفيل', 'How Nuvel works')} />;
}
