import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function GuestSupportScreen(_props: { onBack: () => void }) {
  return <UnbuiltScreen root title={t('الدعم', 'Support')} />;
}
