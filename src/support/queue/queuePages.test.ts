import type { SupportTicket } from '@/core/records/support';
import { type HeldQueue, queuePages, SUPPORT_INBOX_PAGE_SIZE } from './queuePages';

const ticket = (number: number) => ({ id: `t${number}` }) as SupportTicket;
const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);
const idsOf = ({ rows }: HeldQueue) => rows.map(({ id }) => Number(id.slice(1)));

/** A queue on the server that others work on, too. */
function openQueue(length: number) {
  let list = numbers(1, length);
  const pages = queuePages(async (page) => ({
    conversations: list
      .slice((page - 1) * SUPPORT_INBOX_PAGE_SIZE, page * SUPPORT_INBOX_PAGE_SIZE)
      .map(ticket),
    total: list.length,
  }));
  return {
    ...pages,
    answer: (...gone: number[]) => {
      list = list.filter((one) => !gone.includes(one));
    },
    arrive: (...fresh: number[]) => {
      list = [...fresh, ...list];
    },
    async readToEnd(held: HeldQueue): Promise<HeldQueue> {
      let now = held;
      while (pages.hasMore(now)) now = await pages.ask(now, 'more');
      return now;
    },
  };
}

test('whoever waits is found, however many tickets leave the queue between two pages', async () => {
  const queue = openQueue(75);
  let held = await queue.ask(undefined, 'first');
  held = await queue.ask(held, 'more');
  queue.answer(...numbers(1, 25));
  held = await queue.readToEnd(held);
  // Those that have left stay in sight until the next full load.
  expect(idsOf(held)).toEqual(numbers(1, 75));
});

test('also when the list hears of it first, and seems to be read to its end', async () => {
  const queue = openQueue(60);
  let held = await queue.readToEnd(await queue.ask(undefined, 'first'));
  queue.arrive(61, 62);
  held = await queue.ask(held, 'quiet');
  expect(idsOf(held)).toEqual([61, 62, ...numbers(1, 60)]);

  const short = openQueue(45);
  held = await short.ask(await short.ask(undefined, 'first'), 'more');
  short.answer(...numbers(3, 8));
  held = await short.ask(held, 'quiet');
  expect(short.hasMore(held)).toBe(true);
  expect(idsOf(await short.readToEnd(held)).toSorted((a, b) => a - b)).toEqual(numbers(1, 45));
});

test('after a whole page of newcomers the tickets behind them are asked for', async () => {
  const queue = openQueue(50);
  let held = await queue.ask(await queue.ask(undefined, 'first'), 'more');
  queue.arrive(...numbers(101, 130));
  held = await queue.readToEnd(await queue.ask(held, 'quiet'));
  expect(idsOf(held).toSorted((a, b) => a - b)).toEqual([...numbers(1, 50), ...numbers(101, 130)]);
});

test('a full load begins anew with the first page', async () => {
  const queue = openQueue(50);
  const held = await queue.ask(await queue.ask(undefined, 'first'), 'more');
  queue.answer(1);
  expect(idsOf(await queue.ask(held, 'refresh'))).toEqual(numbers(2, 21));
});
