import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function PrivacyScreen() {
  return <UnbuiltScreen title={t('الخصوصية', 'Privacy')} />;
}
