import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function InboxScreen() {
  return <UnbuiltScreen root title={t('الرسائل', 'Messages')} />;
}
