import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function SupportTicketScreen(_props: { conversationId: string }) {
  return <UnbuiltScreen title={t('تذكرة دعم', 'Support ticket')} />;
}
