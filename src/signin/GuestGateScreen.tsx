import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function GuestGateScreen(_props: { tab: 'orders' | 'inbox' | 'profile' }) {
  return <UnbuiltScreen root title={t('سجّل الدخول', 'Sign in')} />;
}
