import { openConversation } from '@/core/openScreen';
import type { Conversation } from '@/core/records/messages';
import { primeHeaderSeed } from '../thread/headerSeed';
import { markConversationRead } from './heldInbox';

/** Opens a conversation of the inbox, with what its row knows already. */
export function openRow(conversation: Conversation): void {
  primeHeaderSeed(conversation);
  markConversationRead(conversation.id);
  openConversation(conversation.id);
}
