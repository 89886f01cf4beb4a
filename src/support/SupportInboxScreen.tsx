import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function SupportInboxScreen() {
  return <UnbuiltScreen root title={t('تذاكر الدعم', 'Support tickets')} />;
}
