/*
 * Keeps each person's notifications in one table and passes new ones on over the live connection
 * and as a push. `notify` is the way in for other modules: it stores the row, counts what is
 * unread and then sends both, so the count includes the new row. The routes list a person's own
 * rows and mark them as read, with categories worked out from the type on every request instead of
 * being stored. Rows hold Arabic and English side by side, and the language is picked only when a
 * row goes out. `addNotification` skips the sending, which suits sample data.
 */
import type { FastifyInstance } from 'fastify';
import type { AppNotification } from '@/core/records/messages';
import type { KnownNotificationType } from '@/notifications/notificationTypes';
import { flag, listOf, optional, pageNumber, pageOf, pageSize, read, text } from './fields';
import { sendFrame } from './live';
import { sendPush } from './pushTokens';
import { accounts, defineTable, languageOf, mustBeSignedIn, type World } from './world';

/**
 * 'account' has no rule of its own: it is what remains when no prefix matches.
 */
type Category =
  'orders' | 'messages' | 'reviews' | 'payments' | 'disputes' | 'services' | 'account';

/**
 * The two extra fields are for storage. `inLanguage` takes out `english`, and the list route takes
 * out `user_id` before it answers.
 */
interface NotificationRow extends AppNotification {
  user_id: string;
  /** The same in English. */
  english?: Pick<AppNotification, 'title' | 'message'>;
}

const notifications = defineTable<NotificationRow>('notifications');

/** First match wins. */
const categoryRules: [RegExp, Category][] = [
  [/^dispute_/, 'disputes'],
  [/^(payment_|payout_|chargeback_)/, 'payments'],
  [/^review_/, 'reviews'],
  [/^(new_message|chat_)/, 'messages'],
  [/^service_/, 'services'],
  [/^(order_|proposal_|contract_|milestone_|buyer_request_|job_)/, 'orders'],
];

/**
 * Goes by the start of the type: 'payout_completed' becomes 'payments', and a type that fits no
 * rule lands in 'account'.
 */
const categoryOf = (type: string): Category =>
  categoryRules.find(([rule]) => rule.test(type))?.[1] ?? 'account';

export interface Notice {
  type: KnownNotificationType;
  /** Arabic, then English. */
  title: [ar: string, en: string];
  message: [ar: string, en: string];
  link_type?: string | null;
  link_id?: string | null;
  /** Sample data: how long ago it came, and whether it was read. */
  created_at?: string;
  is_read?: boolean;
}

/** Writes a notification down, without telling anybody. */
export function addNotification(world: World, personId: string, notice: Notice): NotificationRow {
  return notifications(world).add({
    id: world.id(),
    user_id: personId,
    type: notice.type,
    title: notice.title[0],
    message: notice.message[0],
    english: { title: notice.title[1], message: notice.message[1] },
    link_type: notice.link_type ?? null,
    link_id: notice.link_id ?? null,
    created_at: notice.created_at ?? world.iso(),
    is_read: notice.is_read ?? false,
  });
}

/** Messages of one thread share one row until it is read. */
function joinNotification(world: World, personId: string, notice: Notice) {
  // Looks for an unread message row of the same person and the same link_id. Other types never
  // join, and once the row is read the next message starts a new one.
  const like = notifications(world).find(
    (one) =>
      one.user_id === personId &&
      !one.is_read &&
      one.type === 'new_message' &&
      notice.type === 'new_message' &&
      one.link_id === notice.link_id,
  );
  // The old row is replaced rather than updated, so the group gets a new id, the latest text and a
  // fresh time. An id that a client kept from before no longer exists.
  if (like) notifications(world).remove(like.id);
  const row = addNotification(world, personId, notice);
  // A single message has no group_count, which counts as 1: the second message makes it 2, the
  // third 3.
  if (like) row.group_count = (like.group_count ?? 1) + 1;
  return row;
}

/** What nobody has put into English stays as it is. */
const inLanguage = ({ english, ...row }: NotificationRow, language: unknown): NotificationRow => ({
  ...row,
  ...(language === 'en' && english),
});

/** Tells a person something: a row in the list, a live frame and a push. */
export function notify(world: World, personId: string, notice: Notice): void {
  const row = joinNotification(world, personId, notice);
  const unread = unreadNotifications(world, personId);
  // The frame carries just the id and the count, not the text, so a client has to fetch the row to
  // show it.
  sendFrame(world, personId, { type: 'notification', data: { id: row.id, unread_count: unread } });
  // The push uses the language of the person's account, since there is no request of theirs to
  // read it from. The list goes by the x-locale header instead.
  const { title, message } = inLanguage(row, languageOf(accounts(world).get(personId)));
  // The values under `data` are strings, hence the converted count, and links that are null are
  // left out altogether.
  sendPush(world, personId, {
    title,
    body: message,
    data: {
      type: row.type,
      notification_id: row.id,
      unread_count: String(unread),
      ...(row.link_type && { link_type: row.link_type }),
      ...(row.link_id && { link_id: row.link_id }),
    },
  });
}

export const unreadNotifications = (world: World, personId: string) =>
  notifications(world).filter((one) => one.user_id === personId && !one.is_read).length;

/**
 * `test` is tried just on the person's own unread rows, so callers needn't check the owner. The
 * result counts rows that changed, so the same call repeated gives 0.
 */
export function markRead(world: World, personId: string, test: (row: AppNotification) => boolean) {
  const marked = notifications(world).filter(
    (one) => one.user_id === personId && !one.is_read && test(one),
  );
  for (const one of marked) one.is_read = true;
  // Without a change no frame is sent. The count is taken after the rows were marked, so it is
  // already the new one.
  if (marked.length > 0)
    sendFrame(world, personId, {
      type: 'notification_read',
      data: { unread_count: unreadNotifications(world, personId) },
    });
  return { marked: marked.length };
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/notifications', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(
      request.query,
      {
        unread_only: optional(flag()),
        category: optional(text()),
        page: pageNumber(),
        page_size: pageSize(20),
      },
      'query',
    );
    // ISO times in the same format sort as text in the order of time, and b before a puts the
    // newest first.
    const inView = notifications(world)
      .filter((one) => one.user_id === me.id)
      .filter((one) => !input.category || categoryOf(one.type) === input.category)
      .sort((a, b) => b.created_at.localeCompare(a.created_at));
    // `inView` is kept apart from `shown` so that unread_in_view stays the same with and without
    // unread_only. unread_count, in contrast, covers every category.
    const shown = input.unread_only ? inView.filter((one) => !one.is_read) : inView;
    const { rows, page, total, total_pages } = pageOf(shown, input.page, input.page_size);
    return {
      notifications: rows.map((one) => {
        const { user_id: _owner, ...row } = inLanguage(one, request.headers['x-locale']);
        return row;
      }),
      page,
      total,
      total_pages,
      unread_count: unreadNotifications(world, me.id),
      unread_in_view: inView.filter((one) => !one.is_read).length,
    };
  });

  app.get('/notifications/unread-count', (request) => ({
    count: unreadNotifications(world, mustBeSignedIn(request).id),
  }));

  app.post('/notifications/mark-read', (request) => {
    const me = mustBeSignedIn(request);
    const { notification_ids } = read(request.body, { notification_ids: listOf(text()) });
    // Ids of other people or of rows already read are passed over without an error.
    return markRead(world, me.id, (one) => notification_ids.includes(one.id));
  });

  app.post('/notifications/mark-all-read', (request) => {
    const me = mustBeSignedIn(request);
    // The category comes from the query string, although this is a POST. Without it, everything
    // unread is marked.
    const { category } = read(request.query, { category: optional(text()) }, 'query');
    return markRead(world, me.id, (one) => !category || categoryOf(one.type) === category);
  });
}
