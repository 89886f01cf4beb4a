import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function HelpLegalScreen() {
  return <UnbuiltScreen title={t('المساعدة والشروط', 'Help and legal')} />;
}
