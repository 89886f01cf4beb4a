import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function HomeScreen() {
  return <UnbuiltScreen root title={t('الرئيسية', 'Home')} />;
}
