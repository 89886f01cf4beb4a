import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { Conversation } from '@/core/records/messages';
import { type RatingState, useTicketRating } from './useTicketRating';

const BUYER = 'buyer@nuvel.test';

const sandbox = testSandbox();
let ticketId: string;
let path: string;
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn(BUYER);
  const call = (email: string, where: string, body?: object) =>
    sandbox.control<Conversation>('act', { email, method: 'POST', path: where, body });
  ticketId = (await call(BUYER, '/messages/support', { message: 'Where is my receipt?' })).id;
  for (const step of ['claim', 'resolve'])
    await call('agent@nuvel.test', `/admin/support/conversations/${ticketId}/${step}`);
  path = `/support/csat/ticket/${ticketId}`;
});
afterEach(() => act(() => forgetSession()));

async function open() {
  const { result } = await renderHook(() => useTicketRating(ticketId));
  return {
    sheet: () => result.current,
    untilIt: (shows: RatingState) => act(() => until(() => result.current.state === shows)),
    do: (work: (rating: typeof result.current) => unknown) =>
      act(async () => {
        await work(result.current);
      }),
  };
}

test('one tap is a rating; it can be changed, and a note may follow', async () => {
  const rating = await open();
  await rating.untilIt('form');
  expect(rating.sheet().saved).toBeNull();
  await rating.do((it) => it.choose(true));
  await rating.do((it) => it.choose(false));
  expect(rating.sheet()).toMatchObject({ saved: false, choice: false, state: 'form' });
  await rating.do((it) => it.setNote(' Slow '));
  await rating.do((it) => it.sendNote());
  expect(rating.sheet().state).toBe('thanked');
  expect((await sandbox.calls(`POST ${path}`)).map((call) => call.body)).toEqual([
    { satisfied: true },
    { satisfied: false },
    { satisfied: false, comment: 'Slow' },
  ]);
});

test('a rating whose answer is lost is saved, and says nothing else', async () => {
  const rating = await open();
  await rating.untilIt('form');
  await sandbox.control('answer', { method: 'POST', path, after: true, drop: true, times: 1 });
  await rating.do((it) => it.choose(true));
  expect(rating.sheet()).toMatchObject({ saved: true, error: null });
});

test('a failure leaves the answer from before, and a rating that is over closes the form', async () => {
  const rating = await open();
  await rating.untilIt('form');
  await rating.do((it) => it.choose(true));
  await sandbox.control('answer', { method: 'POST', path, status: 500, body: {}, times: 1 });
  await rating.do((it) => it.choose(false));
  expect(rating.sheet()).toMatchObject({
    choice: true,
    error: "Couldn't save your rating. Please try again.",
  });

  await sandbox.control('answer', { method: 'POST', path, status: 400, body: {}, times: 1 });
  await rating.do((it) => it.choose(false));
  expect(rating.sheet().state).toBe('closed');
});

test.each([
  [404, 'otherAccount'],
  [422, 'invalid'],
  [503, 'failed'],
] as const)('a load that fails with %d shows “%s”', async (status, state) => {
  await sandbox.control('answer', { method: 'GET', path, status, body: { detail: 'x' } });
  const rating = await open();
  await rating.untilIt(state);
});
