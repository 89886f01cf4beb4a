import { Button } from '@/ui/Button';
import { useSingleRun } from '@/ui/useSingleRun';
import { type FindChat, useOpenChat } from './useOpenChat';

type ChatButtonProps = { label: string; find: FindChat; onNone: () => void; testID?: string };

/** Stands beside the other party of an order or a contract. */
export function ChatButton({ find, onNone, ...button }: ChatButtonProps) {
  const [lookingUp, run] = useSingleRun();
  const openChat = useOpenChat();
  return (
    <Button
      {...button}
      icon="message"
      variant="secondary"
      size="sm"
      fullWidth={false}
      loading={lookingUp}
      onPress={() => void run(() => openChat(find, onNone))}
    />
  );
}
