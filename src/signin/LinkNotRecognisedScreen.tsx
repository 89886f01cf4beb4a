import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function LinkNotRecognisedScreen() {
  return <UnbuiltScreen root title={t('رابط غير معروف', 'Link not recognised')} />;
}
