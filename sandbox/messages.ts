/*
 * Serves the chat: opening and listing threads, reading, writing, changing and removing messages,
 * uploads, and lookups for other screens. Routes that name a thread pass through `threadFor`,
 * which settles who is asking and whether that person may read it. New text goes through `say`,
 * both in an existing thread and as the first message of a new one; edits share its check for
 * contact details. Threads, messages, reports and warnings all belong to the `World` handed to
 * `register`, and the time limits follow that world's clock.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { UploadedFile } from '@/core/records/messages';
import {
  listedThreads,
  mayRead,
  messagesOf,
  messageView,
  newestFirst,
  openThread,
  postMessage,
  readThread,
  type StoredMessage,
  type Thread,
  threadMessages,
  threadSummary,
  threads,
  threadsOf,
  threadView,
  unreadMessages,
} from './conversations';
import { listOf, nullable, optional, pageNumber, pageOf, pageSize, read, text } from './fields';
import { receiveUpload, refuseForeignFiles, uploadedFile } from './files';
import { presenceOf } from './live';
import { areApart, orders } from './marketplace';
import { notAllowed, notFound, refuse } from './refusals';
import {
  type Account,
  accounts,
  DAY_MS,
  defineTable,
  HOUR_MS,
  isStaff,
  mustBeSignedIn,
  type World,
} from './world';

/**
 * Counts from the sending of a message and limits removing it as well as editing it.
 */
const EDIT_WINDOW_MS = HOUR_MS;
/** How many people one may write to for the first time within a day. */
const NEW_PEOPLE_A_DAY = 10;
const MAX_FILES = 10;

const reports = defineTable<{ id: string; conversation_id: string; by: string; reason: string }>(
  'conversation_reports',
);

/**
 * `content` has no minimum because a message may consist of files alone; `say` refuses one that
 * has neither.
 */
const words = {
  content: text({ max: 5000 }),
  attachments: optional(listOf(uploadedFile, { max: MAX_FILES })),
  client_msg_id: optional(text({ max: 100 })),
};

interface OneThread {
  Params: { id: string };
}

/**
 * For routes with an `:id` in their path. A thread that does not exist and one that this person
 * may not read give the same answer, so nobody learns which ids are taken.
 */
export function threadFor(world: World, request: FastifyRequest): { me: Account; thread: Thread } {
  const me = mustBeSignedIn(request);
  const thread = threads(world).get((request.params as { id: string }).id);
  if (!thread || !mayRead(thread, me)) throw notFound();
  return { me, thread };
}

/**
 * Matches a mail address, or a phone number in Western or Arabic digits: 964 or 0, a 7, one more
 * digit, then eight digits that may each follow a space or hyphen. `0770 123 4567` fits as 0, 7, 7
 * and the eight digits 01234567. The `g` flag makes `replace` take out every match, but with
 * `test` these patterns would remember their position between calls.
 */
const CONTACT_DETAILS =
  /[^\s@]+@[^\s@]+\.[a-z]{2,}|(?:\+?[9٩][6٦][4٤]|[0٠])\s?[7٧][\d٠-٩](?:[\s-]?[\d٠-٩]){8}/gi;
/** In an online document people could write to each other; storage for large files is fine. */
const DOCUMENT_LINK =
  /https?:\/\/(?:[\w-]+\.)*(?:docs\.google\.com|notion\.(?:so|site)|sharepoint\.com|onedrive\.live\.com|1drv\.ms)(?![\w.-])\S*/gi;

/**
 * Older warnings stay in the table but no longer count against their writer.
 */
const WARNING_LIFE_MS = 90 * DAY_MS;
const SUSPENSION_MS = DAY_MS;

/** One for each time that somebody shared contact details. */
const contactWarnings = defineTable<{ id: string; user_id: string; at: number }>(
  'contact_warnings',
);

type CheckedWords = { content: string; chat_warning_code?: string };

/**
 * People who have no order together yet keep their contact details to themselves: at first these are
 * taken out, then the message is refused, then its writer is suspended.
 */
function checkWords(world: World, me: Account, thread: Thread, content: string): CheckedWords {
  // Threads of any other type pass unchanged and cost no warning.
  if (thread.conversation_type !== 'user') return { content };
  // Links go first, so that a number or address inside one is gone before contact details are
  // looked for. The comparison below is with this text, not the original: a document link alone is
  // masked and reported but earns no warning.
  const withoutLinks = content.replace(DOCUMENT_LINK, '•••');
  const clean = withoutLinks.replace(CONTACT_DETAILS, '•••');
  if (clean === withoutLinks)
    return { content: clean, ...(clean !== content && { chat_warning_code: 'document_link' }) };

  // Counted before the new one is added, so this is the number of earlier warnings: 0 masks the
  // message, 1 refuses it, 2 or more suspend the writer.
  const warnings = contactWarnings(world).filter(
    ({ user_id, at }) => user_id === me.id && at > world.now() - WARNING_LIFE_MS,
  ).length;
  // Added before anything is thrown, so a refused attempt counts towards the next step too.
  contactWarnings(world).add({ id: world.id(), user_id: me.id, at: world.now() });
  if (warnings === 0) return { content: clean, chat_warning_code: 'contact_details' };
  if (warnings > 1) {
    me.chat_suspended_until = world.iso(SUSPENSION_MS);
    // Throws, because the end of the suspension has just been set a day ahead; the refusal below
    // is for the second warning alone.
    refuseSuspended(world, me);
  }
  throw refuse(
    400,
    'لم تُرسل الرسالة لأن فيها معلومات اتصال. المرة القادمة تُعلَّق محادثاتك ٢٤ ساعة.',
    'Not sent: it contains contact details. Next time your chat is suspended for 24 hours.',
  );
}

/**
 * A suspension runs out by itself: once its date has passed the field is ignored, and nothing has
 * to clear it.
 */
function refuseSuspended(world: World, me: Account): void {
  const until = me.chat_suspended_until;
  if (until && Date.parse(until) > world.now())
    throw refuse(400, 'أُوقفت محادثاتك مؤقتاً.', 'Your chats are suspended for now.', {
      body: { code: 'suspended', suspended_until: until },
    });
}

/** Nothing can be written there now, or not by this person. */
export function refuseClosed(world: World, me: Account, thread: Thread): void {
  // Suspension, archiving and blocks close `user` threads only. An order's thread stays open to
  // both sides through all three and closes while the order is disputed.
  if (thread.conversation_type === 'user') refuseSuspended(world, me);
  if (thread.conversation_type === 'user' && thread.locked_at)
    throw refuse(409, 'هذه المحادثة مؤرشفة.', 'This conversation is archived.');
  const order = thread.conversation_type === 'order' && orders(world).get(thread.order_id);
  if (order && order.status === 'disputed')
    throw refuse(
      409,
      'المحادثة مقفلة حتى يُحسم النزاع.',
      'This chat is locked until the dispute is resolved.',
    );
  const other = accounts(world).get(thread.member_ids.find((id) => id !== me.id));
  if (thread.conversation_type === 'user' && other && areApart(world, me, other))
    throw refuse(403, 'لا يمكنك مراسلة هذا الشخص.', 'You cannot write to this person.');
}

function say(
  world: World,
  me: Account,
  thread: Thread,
  input: { content: string; attachments?: UploadedFile[]; client_msg_id?: string },
) {
  // A message sent again under the same `client_msg_id` gets the stored one back. This stands
  // before the other checks, so a repeat is answered even if the thread has closed since, and
  // costs no second warning. A refused message was never stored, so trying it again runs every
  // check anew.
  const sentBefore =
    input.client_msg_id &&
    messagesOf(world, thread).find(
      (one) => one.sender_id === me.id && one.client_msg_id === input.client_msg_id,
    );
  if (sentBefore) return messageView(world, sentBefore);
  refuseClosed(world, me, thread);
  if (!input.content.trim() && !input.attachments?.length)
    throw refuse(422, 'اكتب رسالة أولاً.', 'Write a message first.');
  const files = input.attachments?.map((file) => file.url) ?? [];
  refuseForeignFiles(world, me, files, { links: false });
  // Last of the checks because it leaves a trace: a message that fails for another reason must not
  // cost its writer a warning.
  const checked = checkWords(world, me, thread, input.content);
  // The masked text is what gets stored. The warning code is not passed along; it goes out with
  // the answer below.
  const message = postMessage(world, thread, {
    sender_id: me.id,
    content: checked.content,
    attachments: input.attachments ?? [],
    client_msg_id: input.client_msg_id ?? null,
  });
  return {
    ...messageView(world, message),
    ...(checked.chat_warning_code && { chat_warning_code: checked.chat_warning_code }),
  };
}

export function register(app: FastifyInstance, world: World): void {
  registerThreads(app, world);
  registerWords(app, world);
  registerLookups(app, world);

  app.post('/messages/attachments', async (request) => {
    // Asked before the upload is read, so a guest's file is not taken in.
    mustBeSignedIn(request);
    return (await receiveUpload(request, world, { folder: 'attachments' })).file;
  });
  app.post('/messages/attachments/delivery', async (request) => {
    mustBeSignedIn(request);
    return (await receiveUpload(request, world, { folder: 'attachments', purpose: 'delivery' }))
      .file;
  });
}

function registerThreads(app: FastifyInstance, world: World): void {
  app.get('/messages/conversations', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.query, { page: pageNumber(), page_size: pageSize(20) }, 'query');
    // Sorted as a whole before the page is cut. The times are ISO text, which sorts in order of
    // time, and a thread without messages ranks by its creation.
    const all = listedThreads(world, me)
      .map((thread) => threadView(world, thread, me))
      .sort((a, b) =>
        (b.last_message_at ?? b.created_at).localeCompare(a.last_message_at ?? a.created_at),
      );
    const { rows, ...paging } = pageOf(all, input.page, input.page_size);
    return { conversations: rows, ...paging };
  });

  app.post('/messages/conversations', (request) => {
    const me = mustBeSignedIn(request);
    const { recipient_id, initial_message, ...context } = read(request.body, {
      recipient_id: text({ min: 1 }),
      service_id: nullable(text()),
      job_id: nullable(text()),
      order_id: nullable(text()),
      initial_message: text({ min: 1, max: 5000 }),
    });
    const other = accounts(world).get(recipient_id);
    if (other?.status !== 'active') throw notFound();
    if (other === me) throw refuse(400, 'لا يمكنك مراسلة نفسك.', 'You cannot write to yourself.');
    // A suspension bars this route whatever the thread is about, while `refuseClosed` looks at it
    // for `user` threads only.
    refuseSuspended(world, me);
    if (areApart(world, me, other))
      throw refuse(403, 'لا يمكنك مراسلة هذا الشخص.', 'You cannot write to this person.');
    // All three must agree, so the same two people can have one thread for each service, project
    // or order.
    const about = (thread: Thread) =>
      thread.service_id === context.service_id &&
      thread.job_id === context.job_id &&
      thread.order_id === context.order_id;
    const known = threadsBetween(world, me, other).find(
      (thread) => thread.conversation_type !== 'contract' && about(thread),
    );
    // Only a new thread without a project or order can meet the limit, and even then not with
    // somebody already known.
    if (!known && !context.job_id && !context.order_id && quotaOf(world, me, other).isUsedUp)
      throw refuse(
        400,
        'لقد بلغت حدّ المحادثات الجديدة لليوم. حاول غداً.',
        "You've reached today's new-chat limit. Try again tomorrow.",
      );
    const type = context.order_id ? 'order' : 'user';
    // The writer goes first, because `quotaOf` reads `member_ids[0]` as the person who began the
    // thread.
    const thread = known ?? openThread(world, type, [me.id, other.id], context);
    try {
      say(world, me, thread, { content: initial_message });
    } catch (refusal) {
      // The thread had to exist before its message could be checked. Left behind, it would be
      // empty and still use up one of the day's new people.
      if (!known) threads(world).remove(thread.id);
      throw refusal;
    }
    return threadSummary(world, thread, me);
  });

  app.get<OneThread>('/messages/conversations/:id/summary', (request) => {
    const { me, thread } = threadFor(world, request);
    return threadSummary(world, thread, me);
  });

  app.post<OneThread>('/messages/conversations/:id/report', (request) => {
    const { me, thread } = threadFor(world, request);
    const { reason } = read(request.body, { reason: text({ min: 1, max: 2000 }) });
    reports(world).add({ id: world.id(), conversation_id: thread.id, by: me.id, reason });
    return { reported: true };
  });
}

function registerWords(app: FastifyInstance, world: World): void {
  app.get<OneThread>('/messages/conversations/:id', (request) => {
    const { me, thread } = threadFor(world, request);
    const input = read(
      request.query,
      {
        page: pageNumber(),
        page_size: pageSize(50),
        before_created_at: optional(text()),
        before_id: optional(text()),
      },
      'query',
    );
    const all = messagesOf(world, thread).sort(newestFirst);
    const cursor = input.before_created_at && input.before_id;
    // Messages of the same instant are told apart by id, so none is repeated or lost between
    // pages. This has to agree with the order of `newestFirst`.
    const isOlder = (one: StoredMessage) =>
      one.created_at < input.before_created_at! ||
      (one.created_at === input.before_created_at && one.id < input.before_id!);
    // A full cursor wins over `page`. Without one, page 3 of 50 starts after the first 100
    // messages.
    const rest = cursor ? all.filter(isOlder) : all.slice((input.page - 1) * input.page_size);
    const rows = rest.slice(0, input.page_size);
    const has_more = rest.length > rows.length;
    // The cursor is given only while something is left: of 51 messages the first page of 50 points
    // at its last row, and the next brings one message and nulls.
    const oldest = has_more ? rows.at(-1) : undefined;
    // Who pages back reads nothing new.
    if (!cursor && input.page === 1) readThread(world, thread, me);
    return {
      messages: rows.map((one) => messageView(world, one)),
      has_more,
      next_before_created_at: oldest?.created_at ?? null,
      next_before_id: oldest?.id ?? null,
    };
  });

  app.post<OneThread>('/messages/conversations/:id', (request) => {
    const { me, thread } = threadFor(world, request);
    return say(world, me, thread, read(request.body, words));
  });

  app.patch<OneThread>('/messages/:id', (request) => {
    const message = ownRecentMessage(world, request);
    const { content } = read(request.body, { content: text({ min: 1, max: 5000 }) });
    const me = mustBeSignedIn(request);
    const thread = threads(world).get(message.conversation_id);
    // Runs before anything is assigned, so a refused edit leaves the old text and `edited_at` as
    // they were. An edit can earn a warning just as a new message can.
    message.content = thread ? checkWords(world, me, thread, content).content : content;
    message.edited_at = world.iso();
    return messageView(world, message);
  });

  app.delete<OneThread>('/messages/:id', (request) => {
    const message = ownRecentMessage(world, request);
    // The row stays and is only marked; from then on `ownRecentMessage` refuses to change it
    // again.
    message.is_removed = true;
    return messageView(world, message);
  });
}

/**
 * The answers go from least to most known: not found for somebody outside the thread, not allowed
 * for a reader who did not write the message, 409 for its writer when it is too late. An age of
 * exactly the window still passes.
 */
function ownRecentMessage(world: World, request: FastifyRequest): StoredMessage {
  const me = mustBeSignedIn(request);
  const message = threadMessages(world).get((request.params as { id: string }).id);
  const thread = threads(world).get(message?.conversation_id);
  if (!message || !thread || !mayRead(thread, me)) throw notFound();
  if (message.sender_id !== me.id) throw notAllowed();
  const age = world.now() - Date.parse(message.created_at);
  if (
    message.is_locked ||
    message.is_removed ||
    message.message_type !== 'text' ||
    age > EDIT_WINDOW_MS
  )
    throw refuse(
      409,
      'لم يعد بالإمكان تغيير هذه الرسالة.',
      'This message can no longer be changed.',
    );
  return message;
}

/**
 * Without another person the list is empty.
 */
const threadsBetween = (world: World, me: Account, other: Account | undefined) =>
  threadsOf(world, me).filter((thread) => other && thread.member_ids.includes(other.id));

function quotaOf(world: World, me: Account, other?: Account) {
  // Further threads with somebody cost nothing, so only the first one counts.
  const firstThreads = new Map<string | undefined, Thread>();
  for (const thread of threadsOf(world, me)) {
    const partner = thread.member_ids.find((id) => id !== me.id);
    const first = firstThreads.get(partner);
    if (!first || thread.created_at < first.created_at) firstThreads.set(partner, thread);
  }
  // Filtered after the first threads are picked, not before. If the first thread with somebody is
  // two days old, or was begun by them, one opened today costs nothing. With four new people
  // today, 6 of 10 remain.
  const started = [...firstThreads.values()].filter(
    (thread) =>
      thread.conversation_type === 'user' &&
      !thread.job_id &&
      thread.member_ids[0] === me.id &&
      Date.parse(thread.created_at) > world.now() - DAY_MS,
  );
  const remaining = Math.max(0, NEW_PEOPLE_A_DAY - started.length);
  const existing_thread = threadsBetween(world, me, other).length > 0;
  // Somebody with whom a thread exists can be written to even when `remaining` is 0.
  return {
    answer: { remaining, limit: NEW_PEOPLE_A_DAY, existing_thread },
    isUsedUp: remaining === 0 && !existing_thread,
  };
}

function registerLookups(app: FastifyInstance, world: World): void {
  // Searches the person's own threads alone, so a foreign id gives null, as does one without a
  // thread.
  const lookup = (request: FastifyRequest, test: (thread: Thread) => boolean) => {
    const me = mustBeSignedIn(request);
    return { conversation_id: threadsOf(world, me).find(test)?.id ?? null };
  };

  // Fastify prefers a fixed path to a parameter, so the lookups are not taken for
  // `/messages/conversations/:id`, although that one is registered earlier.
  app.get('/messages/conversations/lookup-by-service', (request) => {
    const input = read(
      request.query,
      { freelancer_id: text({ min: 1 }), service_id: text({ min: 1 }) },
      'query',
    );
    return lookup(
      request,
      (thread) =>
        thread.conversation_type === 'user' &&
        thread.service_id === input.service_id &&
        thread.member_ids.includes(input.freelancer_id),
    );
  });

  app.get('/messages/conversations/lookup-by-order', (request) => {
    const { order_id } = read(request.query, { order_id: text({ min: 1 }) }, 'query');
    return lookup(
      request,
      (thread) => thread.conversation_type === 'order' && thread.order_id === order_id,
    );
  });

  app.get('/messages/conversations/lookup-by-contract', (request) => {
    const { contract_id } = read(request.query, { contract_id: text({ min: 1 }) }, 'query');
    return lookup(request, (thread) => thread.contract_id === contract_id);
  });

  app.get('/messages/quota/pre-order-dm', (request) => {
    const me = mustBeSignedIn(request);
    const { recipient_id } = read(request.query, { recipient_id: optional(text()) }, 'query');
    return quotaOf(world, me, accounts(world).get(recipient_id)).answer;
  });

  app.get('/messages/unread-count', (request) => ({
    count: unreadMessages(world, mustBeSignedIn(request)),
  }));

  app.get('/messages/presence', (request) => {
    mustBeSignedIn(request);
    const { user_ids } = read(request.query, { user_ids: listOf(text()) }, 'query');
    // Unknown ids drop out here and staff below, so the answer can be shorter than the list asked
    // for.
    const known = user_ids.flatMap((id) => accounts(world).get(id) ?? []);
    return {
      users: known
        .filter((person) => !isStaff(person))
        .map((person) => {
          const { online, last_seen_at } = presenceOf(world, person);
          return { user_id: person.id, is_online: online, last_seen_at };
        }),
    };
  });
}
