import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ConversationDetailScreen(_props: { conversationId: string }) {
  return <UnbuiltScreen title={t('محادثة', 'Conversation')} />;
}
