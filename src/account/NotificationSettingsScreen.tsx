import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function NotificationSettingsScreen() {
  return <UnbuiltScreen title={t('إعدادات الإشعارات', 'Notification settings')} />;
}
