import { removeItem } from '@/device/keyValue';

const CHAT_DRAFTS_KEY = 'chat-drafts.v1';

export function clearChatDrafts(): void {
  removeItem(CHAT_DRAFTS_KEY).catch(() => {});
}
