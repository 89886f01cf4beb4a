/** Threads and what is said in them: for the chat's own routes and for whatever happens to an order or a contract. */
import type { Conversation, Message, MessageAttachment } from '@/core/records/messages';
import { sendFrame } from './live';
import { contracts, hasBlocked, jobs, orders, services } from './marketplace';
import { markRead, notify } from './notifications';
import { goOnAfterMessage, isClosed, isFoundBy, type Ticket } from './support/life';
import { type Account, accounts, defineTable, isStaff, personRef, type World } from './world';

/**
 * Every thread carries the ticket fields, whatever its type; openThread starts them as open and
 * unassigned, and the code here reads them for support threads alone.
 */
export interface Thread extends Ticket {
  id: string;
  conversation_type: 'user' | 'order' | 'contract' | 'support';
  /** The two people; in a support thread the customer alone, as any of the staff may answer. */
  member_ids: string[];
  service_id: string | null;
  job_id: string | null;
  order_id: string | null;
  contract_id: string | null;
  locked_at: string | null;
  created_at: string;
  support_category: string | null;
}

/**
 * The row as it is kept. Routes show it through messageView, which hides removed words and adds
 * the sender.
 */
export interface StoredMessage {
  id: string;
  conversation_id: string;
  /** Null for the system's own words. */
  sender_id: string | null;
  content: string;
  message_type: Message['message_type'];
  attachments: MessageAttachment[];
  /**
   * Stays on the server side: messageView leaves it out.
   */
  client_msg_id: string | null;
  created_at: string;
  /**
   * One mark for the whole message, not one per reader. In a support thread the first of the staff
   * to read it sets it for all of them.
   */
  read_at: string | null;
  is_locked: boolean;
  /**
   * The row and its words stay in the table; messageView blanks them, and the unread counts skip
   * them.
   */
  is_removed: boolean;
  edited_at: string | null;
}

export const threads = defineTable<Thread>('conversations');
export const threadMessages = defineTable<StoredMessage>('messages');

type Context = Partial<
  Pick<Thread, 'service_id' | 'job_id' | 'order_id' | 'contract_id' | 'support_category'>
>;

/**
 * The context is spread last and so replaces the nulls above it; a field left out stays null. A
 * caller may pass its own created_at to place a thread in the past.
 */
export function openThread(
  world: World,
  conversation_type: Thread['conversation_type'],
  member_ids: string[],
  context: Context = {},
  created_at = world.iso(),
): Thread {
  return threads(world).add({
    id: world.id(),
    conversation_type,
    member_ids,
    service_id: null,
    job_id: null,
    order_id: null,
    contract_id: null,
    support_category: null,
    locked_at: null,
    support_status: 'open',
    support_assignee_id: null,
    created_at,
    ...context,
  });
}

/**
 * Any of the staff may read a support thread, but no other thread unless they are a member of it.
 */
export const mayRead = (thread: Thread, person: Account) =>
  thread.member_ids.includes(person.id) ||
  (thread.conversation_type === 'support' && isStaff(person));

/**
 * In the order of the table, which addMessage and unansweredIn take for the order of writing.
 * Whoever shows messages sorts them with newestFirst.
 */
export const messagesOf = (world: World, thread: Thread) =>
  threadMessages(world).filter((one) => one.conversation_id === thread.id);

/** Newest first; the order in which equal times were written holds. */
export const newestFirst = (a: StoredMessage, b: StoredMessage) =>
  b.created_at.localeCompare(a.created_at) || b.id.localeCompare(a.id);

/**
 * Only the content and the sender are required. What else is given replaces addMessage's defaults.
 */
type Words = Partial<
  Pick<StoredMessage, 'attachments' | 'client_msg_id' | 'created_at' | 'message_type' | 'read_at'>
> & { content: string; sender_id: string | null };

/** Writes a message down, without telling anybody: for sample data. */
export function addMessage(world: World, thread: Thread, words: Words): StoredMessage {
  // If the last message is from 10:00:00.000 and the clock still shows that time, the next one
  // gets 10:00:00.001. A created_at given in the words overrides this, so whoever passes one must
  // keep the times apart.
  const last = messagesOf(world, thread).at(-1);
  // Two messages of one thread never share their time: pages are cut by it.
  const earliest = last ? Date.parse(last.created_at) + 1 : 0;
  // The words come last in the object, so a given message_type or read_at wins over the default.
  return threadMessages(world).add({
    id: world.id(),
    conversation_id: thread.id,
    message_type: words.sender_id ? 'text' : 'system',
    attachments: [],
    client_msg_id: null,
    created_at: new Date(Math.max(world.now(), earliest)).toISOString(),
    read_at: null,
    is_locked: false,
    is_removed: false,
    edited_at: null,
    ...words,
  });
}

/** Says something in a thread: live frames to everybody in it, a notice to those who did not write it. */
export function postMessage(world: World, thread: Thread, words: Words): StoredMessage {
  // Stored before anyone hears of it, so a client that fetches the thread upon the frame finds the
  // message there.
  const message = addMessage(world, thread, words);
  const frame = {
    type: 'message',
    data: {
      conversation_id: thread.id,
      content: message.content,
      created_at: message.created_at,
      sender_id: message.sender_id,
      is_system: message.sender_id === null,
      attachments: message.attachments,
    },
  };
  // The writer gets the frame too, which keeps their other devices up to date.
  for (const id of audience(world, thread)) sendFrame(world, id, frame);

  const sender = accounts(world).get(message.sender_id);
  // System messages end here: they go out live, but whoever posts them has to send any notice, as
  // announce does for contracts.
  if (!sender) return message;
  // Staff write under the name of the marketplace and never under their own.
  const name = isStaff(sender) ? 'Nuvel' : sender.display_name || sender.first_name;
  // A message of attachments alone would leave the notice without any text.
  const text = message.content || '📎';
  const tell = (id: string, link_type: 'conversation' | 'support') =>
    notify(world, id, {
      type: 'new_message',
      title: [`رسالة جديدة من ${name}`, `New message from ${name}`],
      message: [text, text],
      link_type,
      link_id: thread.id,
    });
  // In a support thread the customer is the only member, so this reaches them when the staff write
  // and nobody when they write themselves.
  for (const id of thread.member_ids.filter((one) => one !== sender.id)) tell(id, 'conversation');
  if (thread.conversation_type === 'support') {
    const isCustomer = thread.member_ids.includes(sender.id);
    // Runs before the assignee is read below, so a change it makes to the ticket decides who is
    // told. While nobody is assigned, a customer's message gives no notice, and the staff hear of
    // it by the live frame alone.
    goOnAfterMessage(thread, sender, isCustomer);
    if (isCustomer && thread.support_assignee_id) tell(thread.support_assignee_id, 'support');
  }
  return message;
}

/**
 * Wider than member_ids for support threads, as all of the staff follow those live.
 */
function audience(world: World, thread: Thread): string[] {
  if (thread.conversation_type !== 'support') return thread.member_ids;
  const staff = accounts(world).filter(isStaff);
  return [...thread.member_ids, ...staff.map((one) => one.id)];
}

/** Whether this message, if no event, waits for that person; staff answer for each other. */
function waitsFor(thread: Thread, message: StoredMessage, person: Account): boolean {
  const { sender_id, read_at, is_removed } = message;
  // The system's words, the person's own, those already read and those removed wait for nobody.
  if (!sender_id || sender_id === person.id || read_at || is_removed) return false;
  // For a member anything left by now waits. For staff looking in from outside only the customer's
  // words do, not those of a colleague.
  return thread.member_ids.includes(person.id) || thread.member_ids.includes(sender_id);
}

/**
 * Counts in two ways. Members have what they have not read; staff outside the thread have what has
 * not been answered, and nothing once the ticket is closed.
 */
export function unreadIn(world: World, thread: Thread, person: Account): number {
  const messages = messagesOf(world, thread);
  if (thread.conversation_type === 'support' && !thread.member_ids.includes(person.id))
    return isClosed(thread) ? 0 : unansweredIn(thread, messages);
  return messages.filter((one) => waitsFor(thread, one, person)).length;
}

/** For the staff a look is no answer: what a customer wrote waits until one of them writes. */
function unansweredIn({ member_ids }: Thread, messages: readonly StoredMessage[]): number {
  // Whoever is not a member counts as staff here, which holds because a support thread has the
  // customer as its only member.
  const isCustomers = ({ sender_id }: StoredMessage) => member_ids.includes(sender_id ?? '');
  // System messages are no answer. With customer, staff, customer, customer the answer is at index
  // 1 and two messages wait. Without any answer the index is -1, so the slice starts at 0 and all
  // of the customer's messages count.
  const answer = messages.findLastIndex((one) => one.sender_id !== null && !isCustomers(one));
  return messages.slice(answer + 1).filter((one) => isCustomers(one) && !one.is_removed).length;
}

/** The tickets that wait for an answer from this member of the staff. */
export const ticketsWaitingFor = (world: World, staff: Account) =>
  threads(world).filter(
    (one) =>
      one.conversation_type === 'support' &&
      isFoundBy(one, staff) &&
      unreadIn(world, one, staff) > 0,
  );

/**
 * By membership alone: staff do not find the support threads here that they may read, and blocked
 * people are still included.
 */
export const threadsOf = (world: World, person: Account) =>
  threads(world).filter((one) => one.member_ids.includes(person.id));

/** Blocking somebody leaves the first contacts with them; orders and contracts stay. */
export const listedThreads = (world: World, person: Account) =>
  threadsOf(world, person).filter(
    (thread) =>
      thread.conversation_type !== 'user' ||
      !thread.member_ids.some((id) => hasBlocked(world, person, id)),
  );

/** What the badge of the person's messages counts. */
export const unreadMessages = (world: World, person: Account) =>
  isStaff(person)
    ? ticketsWaitingFor(world, person).length
    : listedThreads(world, person).reduce((sum, one) => sum + unreadIn(world, one, person), 0);

/** Marks everything in the thread as read by that person, and tells the writers. */
export function readThread(world: World, thread: Thread, person: Account): void {
  // Uses the same rule as the unread count of members, so that count is 0 afterwards. The count
  // for the staff does not look at read_at and stays until one of them answers.
  const fresh = messagesOf(world, thread).filter((one) => waitsFor(thread, one, person));
  // Opening a thread again with nothing new sends no frames.
  if (fresh.length === 0) return;
  const read_at = world.iso();
  // All get the same moment, the one sent in the frame.
  for (const message of fresh) message.read_at = read_at;
  const data = { conversation_id: thread.id, message_ids: fresh.map((one) => one.id), read_at };
  for (const id of audience(world, thread)) sendFrame(world, id, { type: 'messages_read', data });
  // Clears this person's notices about this thread only; those of the other members stay.
  markRead(world, person.id, (one) => one.type === 'new_message' && one.link_id === thread.id);
}

/**
 * Stands in as the sender of system messages, and of any message whose sender has no account row.
 */
const NUVEL = {
  id: 'nuvel',
  username: 'nuvel',
  first_name: 'Nuvel',
  last_name: '',
  avatar_url: null,
};

/** An offer tells how the order stands that it became. */
function withOrderStatus(world: World, attachment: MessageAttachment): MessageAttachment {
  // Looked up each time a message is shown and put on a copy, so the stored offer never holds an
  // outdated status. An attachment without an order, or with an unknown one, passes through
  // unchanged.
  const order = 'order_id' in attachment && orders(world).get(attachment.order_id);
  return order ? { ...attachment, order_status: order.status } : attachment;
}

export function messageView(world: World, message: StoredMessage): Message {
  const sender = accounts(world).get(message.sender_id);
  // Takes out the three fields that are not to be shown; the underscored names are not used
  // further.
  const { conversation_id: _thread, sender_id: _sender, client_msg_id: _key, ...shown } = message;
  // What follows the spread overrides it, so the words and attachments of a removed message never
  // leave the server. Staff and the system both appear as admin, and anybody else as freelancer or
  // client by is_seller.
  return {
    ...shown,
    content: message.is_removed ? '' : message.content,
    attachments: message.is_removed
      ? []
      : message.attachments.map((one) => withOrderStatus(world, one)),
    is_system: message.sender_id === null,
    sender: sender ? personRef(sender) : NUVEL,
    sender_role: !sender || isStaff(sender) ? 'admin' : sender.is_seller ? 'freelancer' : 'client',
    is_read: message.read_at !== null,
  };
}

/**
 * Each key appears only if its row is found, so clients must expect any of them to be missing. The
 * contract_id is the exception and is given whenever the thread has one.
 */
function contextOf(world: World, thread: Thread) {
  const order = orders(world).get(thread.order_id);
  const contract = contracts(world).get(thread.contract_id);
  // An order's thread need not name the service itself; it is then taken from the order.
  const service = services(world).get(thread.service_id ?? order?.service_id);
  const job = jobs(world).get(thread.job_id);
  return {
    ...(order && { order: { id: order.id, public_ref: order.public_ref, status: order.status } }),
    ...(contract && {
      contract: { id: contract.id, public_ref: contract.public_ref, title: contract.title },
    }),
    ...(thread.contract_id && { contract_id: thread.contract_id }),
    ...(service && { service: { title: service.title, slug: service.slug } }),
    ...(job && { job: { id: job.id, title: job.title } }),
  };
}

export function threadView(world: World, thread: Thread, viewer: Account): Conversation {
  // With a removed message from 12:05 and "Hi" from 12:01 before it, last_message_at is 12:05
  // while last_message_text is "Hi". The message_count includes removed messages as well.
  const messages = messagesOf(world, thread).sort(newestFirst);
  // A deleted message gives way to the words before it.
  const told = messages.find((one) => !one.is_removed);
  // Only the first attachment is looked at, which is where system events carry theirs.
  const event = told?.attachments[0];
  // For staff looking at a support thread this finds the customer, so the type is checked below
  // before other_user is shown.
  const other = accounts(world).get(thread.member_ids.find((id) => id !== viewer.id));
  return {
    id: thread.id,
    conversation_type: thread.conversation_type,
    ...(thread.conversation_type !== 'support' && other && { other_user: personRef(other) }),
    last_message_at: messages[0]?.created_at ?? null,
    last_message_text: told?.content ?? null,
    last_message_event: event && 'event' in event ? event.event : null,
    message_count: messages.length,
    unread_count: unreadIn(world, thread, viewer),
    created_at: thread.created_at,
    ...contextOf(world, thread),
  };
}

/**
 * Adds the lock and the support category to threadView. A null locked_at is shown as such, while a
 * missing category leaves its key out.
 */
export function threadSummary(world: World, thread: Thread, viewer: Account): Conversation {
  return {
    ...threadView(world, thread, viewer),
    locked_at: thread.locked_at,
    ...(thread.support_category && { support_category: thread.support_category }),
  };
}
