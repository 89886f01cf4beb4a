import { openConversation } from '@/core/openScreen';
import { showNewestIn } from '@/core/readingPositions';
import type { Conversation } from '@/core/records/messages';
import { primeHeaderSeed } from '../thread/headerSeed';
import { markConversationRead } from './heldInbox';

/** Opens a conversation of the inbox, with what its row knows already. */
export function openRow(conversation: Conversation): void {
  primeHeaderSeed(conversation);
  // What is new is what the person comes for, wherever they read the last time.
  if (conversation.unread_count) showNewestIn(conversation.id);
  markConversationRead(conversation.id);
  openConversation(conversation.id);
}
