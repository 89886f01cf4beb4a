import { messagesApi } from '@/core/api/messagesApi';
import { changeRead } from '@/core/reads/serverRead';
import type { Conversation } from '@/core/records/messages';
import { onSellerBlocked } from '@/discover/moderation/blockedSellers';
import { mergeFreshHead } from '@/ui/lists/rowMerging';

export const INBOX_KEY = 'inbox-conversations';

export type HeldInbox = {
  rows: Conversation[];
  /** How many of the longer pages have been read; they begin with the first page's rows. */
  longPages: number;
  hasMore: boolean;
};

const PAGE_SIZE = 20;
/** Of those that follow: many conversations with few people make few rows. */
const LONG_PAGE_SIZE = 50;

/** For `useServerRead`. */
export const inboxReading = {
  async ask(held: HeldInbox | undefined, mode: string): Promise<HeldInbox> {
    if (held && mode === 'more') {
      const page = held.longPages + 1;
      const next = await messagesApi.listConversations({ page, page_size: LONG_PAGE_SIZE });
      return {
        rows: mergeFreshHead(held.rows, next.conversations),
        longPages: page,
        hasMore: page < next.total_pages,
      };
    }
    const head = await messagesApi.listConversations({ page: 1, page_size: PAGE_SIZE });
    const hasMore = head.total_pages > 1;
    if (!held || mode !== 'quiet' || !hasMore)
      return { rows: head.conversations, longPages: 0, hasMore };
    // What new rows push off the first page may still be unread.
    const rows = mergeFreshHead(held.rows, head.conversations);
    const oldest = head.conversations.at(-1);
    const isJoined = held.rows.some(
      ({ id, last_message_at }) => id === oldest?.id && last_message_at === oldest.last_message_at,
    );
    // Where all of the first page is news, there may be more of it on the next.
    return isJoined ? { ...held, rows } : { rows, longPages: 0, hasMore };
  },
  hasMore: ({ hasMore }: HeldInbox) => hasMore,
};

/** What a live "message" frame tells. */
export type MessageFrame = {
  conversation_id?: unknown;
  content?: unknown;
  created_at?: unknown;
  sender_id?: unknown;
  is_system?: unknown;
  attachments?: unknown;
};

/**
 * The rows after a message that just came in; the same rows when they have it already. Null when only
 * the server knows how the row reads now.
 */
export function applyIncomingMessage(
  rows: readonly Conversation[],
  { conversation_id, content, created_at, sender_id, is_system, attachments }: MessageFrame,
  viewerId: string | undefined,
): readonly Conversation[] | null {
  if (typeof content !== 'string' || typeof created_at !== 'string') return null;
  const hasFiles = Array.isArray(attachments) && attachments.length > 0;
  if (is_system === true || !content.trim() || hasFiles) return null;
  const row = rows.find(({ id }) => id === conversation_id);
  if (!row) return null;

  const later = Date.parse(row.last_message_at ?? '') - Date.parse(created_at);
  if (later > 0) return null;
  // The answer to a load may have brought it before its frame.
  if (later === 0 && row.last_message_text === content) return rows;

  const isFromOther = typeof sender_id === 'string' && sender_id !== viewerId;
  const changed: Conversation = {
    ...row,
    last_message_text: content,
    last_message_event: null,
    last_message_at: created_at,
    message_count: row.message_count + 1,
    unread_count: (row.unread_count ?? 0) + (isFromOther ? 1 : 0),
  };
  return [changed, ...rows.filter((one) => one !== row)];
}

/** False when the server has to be asked how the rows read now. */
export function hearMessage(frame: MessageFrame, viewerId: string | undefined): boolean {
  let isTold = false;
  const update = (held: HeldInbox) => {
    const rows = applyIncomingMessage(held.rows, frame, viewerId);
    if (rows) isTold = true;
    return rows ? { ...held, rows: [...rows] } : held;
  };
  changeRead<HeldInbox>(INBOX_KEY, update, { isNews: true });
  return isTold;
}

function changeRows(change: (rows: Conversation[]) => Conversation[]): void {
  changeRead<HeldInbox>(INBOX_KEY, (held) => ({ ...held, rows: change(held.rows) }), {
    isNews: true,
  });
}

/** Its reader has it open: nothing in it waits any more. */
export function markConversationRead(conversationId: string): void {
  changeRows((rows) =>
    rows.map((row) =>
      row.id === conversationId && row.unread_count ? { ...row, unread_count: 0 } : row,
    ),
  );
}

// Orders and projects with the person go on, and so does what is written about them.
onSellerBlocked((personId) =>
  changeRows((rows) =>
    rows.filter(
      ({ conversation_type = 'user', other_user }) =>
        conversation_type !== 'user' || other_user?.id !== personId,
    ),
  ),
);
