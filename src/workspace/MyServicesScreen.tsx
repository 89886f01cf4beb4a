import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function MyServicesScreen() {
  return <UnbuiltScreen title={t('خدماتي', 'My services')} />;
}
