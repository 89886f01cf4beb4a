import { useEffect, useState, useSyncExternalStore } from 'react';
import { sessionNumber } from '@/core/personalMemory';
import { type ChatDraft, getChatDraft, onChatDrafts, saveChatDraft } from './chatDrafts';

const EMPTY: ChatDraft = { text: '', attachments: [] };

/**
 * What a conversation's composer holds. It is the draft itself, so it outlives the screen and the
 * app, and an empty composer takes a stored draft that is read only now.
 *
 *     const [draft, change] = useChatDraft(conversationId);
 *     change({ text });
 *     change((held) => ({ attachments: [...held.attachments, file] }));
 *
 * `change` works on what is held at that moment, also from an answer that comes late; after the
 * session's end it does nothing.
 */
export function useChatDraft(conversationId: string) {
  const draft = useSyncExternalStore(onChatDrafts, () => getChatDraft(conversationId) ?? EMPTY);

  const [session] = useState(sessionNumber);

  // The conversations opened last keep their drafts longest.
  useEffect(() => {
    const held = getChatDraft(conversationId);
    if (held) saveChatDraft(conversationId, held);
  }, [conversationId]);

  const change = (to: Partial<ChatDraft> | ((held: ChatDraft) => Partial<ChatDraft>)) => {
    if (session !== sessionNumber()) return;
    const held = getChatDraft(conversationId) ?? EMPTY;
    saveChatDraft(conversationId, { ...held, ...(typeof to === 'function' ? to(held) : to) });
  };
  return [draft, change] as const;
}
