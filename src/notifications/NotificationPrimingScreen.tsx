import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function NotificationPrimingScreen() {
  return <UnbuiltScreen root title={t('الإشعارات', 'Notifications')} />;
}
