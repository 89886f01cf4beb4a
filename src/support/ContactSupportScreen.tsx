import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ContactSupportScreen(_props: { orderId?: string }) {
  return <UnbuiltScreen title={t('التواصل مع الدعم', 'Contact support')} />;
}
