import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function SavedSearchesScreen() {
  return <UnbuiltScreen title={t('عمليات البحث المحفوظة', 'Saved searches')} />;
}
