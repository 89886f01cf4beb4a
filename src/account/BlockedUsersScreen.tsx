import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function BlockedUsersScreen() {
  return <UnbuiltScreen title={t('المستخدمون المحظورون', 'Blocked users')} />;
}
