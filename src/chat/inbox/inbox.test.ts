import { messagesApi } from '@/core/api/messagesApi';
import type { Conversation } from '@/core/records/messages';
import {
  groupConversations,
  groupPreview,
  groupRowConversation,
  threadLabel,
} from './conversationGroups';
import { applyIncomingMessage, inboxReading } from './heldInbox';
import { formatRelativeDate, rowPreview } from './rowWords';

const NOW = Date.parse('2026-05-20T12:00:00Z');
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** With person `with`; `at` counts the minutes since the day's beginning. */
function talk(id: string, at: number, more: Partial<Conversation> & { with?: string } = {}) {
  const { with: person = 'ali', ...rest } = more;
  return {
    id,
    conversation_type: 'user',
    other_user: { id: person, username: person, first_name: person, last_name: '' },
    last_message_at: new Date(NOW + at * MINUTE).toISOString(),
    last_message_text: `last of ${id}`,
    last_message_event: null,
    message_count: 3,
    unread_count: 0,
    created_at: new Date(NOW - DAY).toISOString(),
    ...rest,
  } as Conversation;
}
const ORDER = {
  conversation_type: 'order',
  order: { id: '12345678-9', public_ref: 'NVL-1', status: 'delivered' },
} as const;

describe('the conversations with one person', () => {
  const row = (...conversations: Conversation[]) => {
    const [group, ...others] = groupConversations(conversations);
    expect(others).toEqual([]);
    const shown = groupRowConversation(group!);
    return {
      opens: group!.primary.id,
      says: rowPreview(shown, groupPreview(group!).label),
      unread: shown.unread_count,
      links: group!.others.map(threadLabel),
    };
  };

  test.each([
    ['one alone', [talk('a', 1, ORDER)], 'a', 'last of a', 0, []],
    [
      'all read: the plain talk, with the newest words',
      [talk('order', 9, ORDER), talk('plain', 1)],
      'plain',
      'Order NVL-1: last of order',
      0,
      ['Order NVL-1'],
    ],
    [
      'one unread: that one',
      [talk('plain', 9, { unread_count: 0 }), talk('order', 1, { ...ORDER, unread_count: 2 })],
      'order',
      'last of order',
      2,
      ['Earlier chat'],
    ],
    [
      'several unread: the newest, and the count of all',
      [talk('order', 1, { ...ORDER, unread_count: 2 }), talk('plain', 9, { unread_count: 1 })],
      'plain',
      'last of plain',
      3,
      ['Order NVL-1'],
    ],
    [
      'about a project: no plain talk',
      [talk('job', 1, { job: { id: 'j', title: 'Shop' } }), talk('deal', 9, { contract_id: 'c' })],
      'deal',
      'Project chat: last of deal',
      0,
      ['Project: Shop'],
    ],
  ])('%s', (_case, conversations, opens, says, unread, links) => {
    expect(row(...conversations)).toEqual({ opens, says, unread, links });
  });
});

test('people stand by their newest words, requests to support each for itself', () => {
  const support = { conversation_type: 'support', other_user: undefined } as const;
  const groups = groupConversations([
    talk('s1', 4, support),
    talk('a', 1),
    talk('b', 5, { with: 'sara' }),
    talk('s2', 4, support),
    talk('never', 0, { with: 'new', last_message_at: null }),
    talk('a2', 9, ORDER),
  ]);
  expect(groups.map(({ latest }) => latest.id)).toEqual(['a2', 'b', 's1', 's2', 'never']);
});

test('hundreds of conversations are read in few calls, and none is missed after a long absence', async () => {
  let all = Array.from({ length: 230 }, (_, place) => talk(`t${place}`, -place));
  const list = jest.spyOn(messagesApi, 'listConversations');
  list.mockImplementation(async ({ page = 1, page_size = 20 } = {}) => ({
    conversations: all.slice((page - 1) * page_size, page * page_size),
    page,
    total_pages: Math.ceil(all.length / page_size),
  }));
  const readOn = async (from: Awaited<ReturnType<typeof inboxReading.ask>>) => {
    let held = from;
    while (inboxReading.hasMore(held)) held = await inboxReading.ask(held, 'more');
    return held;
  };
  const held = await readOn(await inboxReading.ask(undefined, 'first'));
  expect(held.rows).toHaveLength(230);
  expect(list).toHaveBeenCalledTimes(6);

  all = [talk('new', 9), ...all];
  const fresh = await inboxReading.ask(held, 'quiet');
  expect([fresh.rows.length, inboxReading.hasMore(fresh)]).toEqual([231, false]);
  all = [...Array.from({ length: 30 }, (_, place) => talk(`n${place}`, 99 - place)), ...all];
  expect((await readOn(await inboxReading.ask(fresh, 'quiet'))).rows).toHaveLength(261);
});

describe('a live message', () => {
  const rows = [
    talk('a', 0, { unread_count: 1 }),
    talk('b', -5, { last_message_event: 'tip_sent' }),
  ];
  const frame = (more: object = {}) => ({
    conversation_id: 'b',
    content: 'Hello',
    created_at: new Date(NOW + MINUTE).toISOString(),
    sender_id: 'ali',
    ...more,
  });

  test('puts its conversation first, once', () => {
    const after = applyIncomingMessage(rows, frame(), 'me')!;
    expect(after.map(({ id }) => id)).toEqual(['b', 'a']);
    expect(after[0]).toMatchObject({
      last_message_text: 'Hello',
      last_message_event: null,
      message_count: 4,
      unread_count: 1,
    });
    expect(applyIncomingMessage(after, frame(), 'me')).toBe(after);
    const sameMoment = applyIncomingMessage(after, frame({ content: 'and again' }), 'me')!;
    expect(sameMoment[0]).toMatchObject({ message_count: 5, unread_count: 2 });
  });

  test('of the person themselves waits for nobody', () => {
    expect(applyIncomingMessage(rows, frame({ sender_id: 'me' }), 'me')![0]!.unread_count).toBe(0);
  });

  test.each([
    ['in an unknown conversation', { conversation_id: 'new' }],
    ['of the platform', { is_system: true }],
    ['with a file', { attachments: [{}] }],
    ['without words', { content: '  ' }],
    ['from before the newest', { created_at: new Date(NOW - DAY).toISOString() }],
    ['without a time', { created_at: undefined }],
  ])('%s is asked about', (_case, more) => {
    expect(applyIncomingMessage(rows, frame(more), 'me')).toBeNull();
  });
});

test.each([
  [-5 * MINUTE, 'now'],
  [59_000, 'now'],
  [HOUR - 1, '59m'],
  [DAY - 1, '23h'],
  [7 * DAY - 1, '6d'],
  [7 * DAY, 'May 13'],
])('%s ms ago', (age, shown) => {
  expect(formatRelativeDate(new Date(NOW - age).toISOString(), NOW)).toBe(shown);
  expect(formatRelativeDate('soon', NOW)).toBe('');
});
