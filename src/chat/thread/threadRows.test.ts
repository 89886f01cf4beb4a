import type { MessagePage } from '@/core/api/messagesApi';
import type { Message } from '@/core/records/messages';
import {
  type ThreadSnapshot,
  threadRows,
  trimSnapshot,
  withLivePage,
  withMessage,
  withOlderPage,
} from './threadRows';

/** Message `7` was written in minute 7. */
const row = (minute: number) =>
  ({ id: `m${minute}`, created_at: new Date(minute * 60_000).toISOString() }) as Message;
const rows = (...minutes: number[]) => minutes.map(row);
const minutesOf = (held: readonly Message[]) => held.map(({ id }) => Number(id.slice(1)));

const page = (minutes: number[], more: Partial<MessagePage> = {}): MessagePage => ({
  messages: rows(...minutes).reverse(),
  next_before_created_at: row(minutes[0] ?? 0).created_at,
  next_before_id: `m${minutes[0]}`,
  ...more,
});

const held: ThreadSnapshot = {
  older: rows(1, 2),
  live: rows(3, 4, 5),
  cursor: { id: 'm1', created_at: row(1).created_at },
  hasMore: false,
};

test.each<[what: string, fresh: number[], older: number[], restarts: boolean]>([
  ['nothing new', [3, 4, 5], [1, 2], false],
  ['what slides off the first page stays', [5, 6, 7], [1, 2, 3, 4], false],
  ['a message that the server took away goes', [3, 5, 6], [1, 2], false],
  ['a gap begins the paging anew', [8, 9], [], true],
])('a fresh first page: %s', (_what, fresh, older, restarts) => {
  const next = withLivePage(held, page(fresh, { has_more: true }));
  expect(minutesOf(next.older)).toEqual(older);
  expect(minutesOf(next.live)).toEqual(fresh);
  expect(next.hasMore).toBe(restarts);
  expect(next.cursor?.id).toBe(restarts ? 'm8' : 'm1');
});

test.each<[what: string, more: Partial<MessagePage>, hasMore: boolean]>([
  ['the server says so', { has_more: true }, true],
  ['it says nothing, and there were rows', {}, true],
  ['it says there is none', { has_more: false }, false],
  ['half a cursor leads nowhere', { next_before_id: undefined, has_more: true }, false],
])('whether there is an older page: %s', (_what, more, hasMore) => {
  const first = withLivePage(undefined, page([3, 4], more));
  expect(first.hasMore).toBe(hasMore);
});

test('an older page goes before the rest, without what is there already', () => {
  const next = withOlderPage(held, page([-1, 0, 1], { has_more: false }));
  expect(minutesOf(threadRows(next.older, next.live))).toEqual([-1, 0, 1, 2, 3, 4, 5]);
});

test('a sent message is added once, whoever brings it first', () => {
  const sent = withMessage(withMessage(held, row(6)), { ...row(6), is_read: true });
  expect(minutesOf(sent.live)).toEqual([3, 4, 5, 6]);
  expect(sent.live.at(-1)?.is_read).toBe(true);
});

test('what is left in memory goes on from its oldest message', () => {
  expect(trimSnapshot(held, 2)).toBe(held);
  expect(trimSnapshot(held, 1)).toMatchObject({ cursor: { id: 'm2' }, hasMore: true });
  expect(trimSnapshot(held, 0)).toMatchObject({ older: [], cursor: { id: 'm3' }, hasMore: true });
});
