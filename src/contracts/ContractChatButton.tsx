import { getApiError } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { useNavStore } from '@/core/navigation';
import { useOpenScreen } from '@/core/openScreen';
import { useInFront } from '@/core/tabPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { Button } from '@/ui/Button';
import { useSingleRun } from '@/ui/useSingleRun';
import { findContractConversation } from './contractConversation';

type ContractChatButtonProps = { contractId: string; label: string };

/** Leads to the contract's conversation; to the inbox while there is none. */
export function ContractChatButton({ contractId, label }: ContractChatButtonProps) {
  const [lookingUp, run] = useSingleRun();
  const openScreen = useOpenScreen();
  const inFront = useInFront();

  const open = () =>
    run(async () => {
      try {
        const conversationId = await findContractConversation(contractId, messagesApi);
        if (!inFront()) return;
        if (conversationId) openScreen({ kind: 'thread', conversationId });
        else useNavStore.getState().setActiveTab('inbox');
      } catch (failure) {
        if (!inFront()) return;
        alert({
          title: t('تعذّر فتح المحادثة', "Couldn't open the chat"),
          message: getApiError(failure),
        });
      }
    });

  return (
    <Button
      label={label}
      icon="message"
      variant="secondary"
      size="sm"
      fullWidth={false}
      loading={lookingUp}
      onPress={() => void open()}
    />
  );
}
