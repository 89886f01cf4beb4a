import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function QuickRepliesScreen() {
  return <UnbuiltScreen title={t('الردود السريعة', 'Quick replies')} />;
}
