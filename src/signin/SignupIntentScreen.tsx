import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function SignupIntentScreen() {
  return <UnbuiltScreen root title={t('أهلاً بك', 'Welcome')} />;
}
