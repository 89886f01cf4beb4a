import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function EmailPrefsScreen() {
  return <UnbuiltScreen title={t('رسائل البريد', 'Email preferences')} />;
}
