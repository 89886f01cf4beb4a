import { useNavStore } from './navigation';

/** Shows a conversation where conversations live, on the inbox tab. */
export function openConversation(conversationId: string): void {
  const { setActiveTab, pushScreen } = useNavStore.getState();
  setActiveTab('inbox');
  pushScreen('inbox', { kind: 'thread', conversationId });
}
