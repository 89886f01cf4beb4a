import { onOwnerGone } from '@/core/personalMemory';
import type { UploadedFile } from '@/core/records/messages';
import { deviceList } from '@/device/deviceList';
import { MAX_FILES_PER_MESSAGE } from '@/files/uploadKinds';
import { COMPOSER_MAX_CHARS } from './composerRules';

/** What is written and attached in a conversation, and not sent yet. */
export type ChatDraft = { text: string; attachments: UploadedFile[] };
type OwnDraft = [conversationId: string, draft: ChatDraft];

const MAX_DRAFTS = 20;

/** The least recently written first. */
const drafts = deviceList('chat-drafts.v1', readDraft, { pauseMs: 600, forgetOn: onOwnerGone });

/** Resolves once the drafts of the run before are there. */
export const chatDraftsRead = drafts.read;
/** Hears of every change, also when the stored drafts come in. */
export const onChatDrafts = (listener: () => void) => drafts.store.subscribe(listener);

export function getChatDraft(conversationId: string): ChatDraft | null {
  return drafts.store.getState().find(([id]) => id === conversationId)?.[1] ?? null;
}

export function saveChatDraft(conversationId: string, { text, attachments }: ChatDraft): void {
  const draft = {
    text: text.slice(0, COMPOSER_MAX_CHARS),
    attachments: attachments.slice(0, MAX_FILES_PER_MESSAGE),
  };
  const own: OwnDraft[] = text !== '' || attachments.length > 0 ? [[conversationId, draft]] : [];
  drafts.change((held) =>
    [...held.filter(([id]) => id !== conversationId), ...own].slice(-MAX_DRAFTS),
  );
}

function readDraft(stored: unknown): OwnDraft | null {
  if (!Array.isArray(stored) || typeof stored[0] !== 'string') return null;
  const draft = stored[1] as Partial<ChatDraft> | null;
  const isWhole = typeof draft?.text === 'string' && Array.isArray(draft.attachments);
  return isWhole ? (stored as OwnDraft) : null;
}
