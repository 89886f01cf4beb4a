import type { Message } from '@/core/records/messages';
import type { PersonRef } from '@/core/records/people';
import { TEMPORARY_ID } from '../messages/messageKinds';
import type { UnsentSend } from './sendRules';

type Words = Pick<UnsentSend, 'conversationId' | 'content' | 'attachments'>;

export function newSend(
  words: Words,
  { id, username, first_name, last_name, avatar_url }: PersonRef,
  now: number,
  rows: readonly Message[] | undefined,
): UnsentSend {
  const tempId = `${TEMPORARY_ID}${now}`;
  return {
    ...words,
    tempId,
    clientMsgId: newClientMsgId(),
    state: 'sending',
    after: rows ? (rows.at(-1)?.created_at ?? new Date(0).toISOString()) : null,
    others: [],
    message: {
      id: tempId,
      content: words.content,
      attachments: words.attachments,
      message_type: 'text',
      is_system: false,
      sender: {
        id,
        username,
        first_name: first_name ?? '',
        last_name: last_name ?? '',
        avatar_url: avatar_url ?? null,
      },
      sender_role: 'client',
      created_at: new Date(now).toISOString(),
      is_read: false,
      read_at: null,
      is_locked: false,
      is_removed: false,
      edited_at: null,
    },
  };
}

export function newClientMsgId(): string {
  // Not every phone's engine brings it along.
  const random = globalThis.crypto?.randomUUID?.();
  return random ?? `m${Date.now().toString(36)}${Math.random().toString(36).slice(2, 12)}`;
}
