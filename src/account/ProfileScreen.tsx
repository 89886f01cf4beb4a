import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ProfileScreen() {
  return <UnbuiltScreen root title={t('حسابي', 'Profile')} />;
}
