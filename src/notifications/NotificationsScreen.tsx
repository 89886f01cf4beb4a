import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function NotificationsScreen() {
  return <UnbuiltScreen title={t('الإشعارات', 'Notifications')} />;
}
