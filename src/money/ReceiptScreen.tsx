import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ReceiptScreen(_props: { id: string }) {
  return <UnbuiltScreen title={t('الإيصال', 'Receipt')} />;
}
