import { act, renderHook } from '@testing-library/react-native';
import { messagesApi } from '../api/messagesApi';
import { usersApi } from '../api/usersApi';
import { notifyInAppReturn } from '../appForeground';
import { TabVisibleContext } from '../tabPlace';
import { useLivePresence } from './presence';
import { wsClient } from './wsClient';

const MINUTE_MS = 60_000;
const asked = jest.spyOn(usersApi, 'presence');
let online: Set<string>;

beforeEach(() => {
  jest.useFakeTimers();
  online = new Set(['a']);
  asked.mockReset();
  asked.mockImplementation(async (ids) => ({
    presence: Object.fromEntries(
      ids.map((id) => [id, { online: online.has(id), last_seen_at: null }]),
    ),
  }));
});
afterEach(() => jest.useRealTimers());

async function watch(ids: string[], visible = true) {
  let shown = visible;
  const hook = await renderHook((props: { ids: string[] }) => useLivePresence(props.ids), {
    initialProps: { ids },
    wrapper: ({ children }) => (
      <TabVisibleContext.Provider value={shown}>{children}</TabVisibleContext.Provider>
    ),
  });
  return {
    ...hook,
    show: async (now: boolean) => {
      shown = now;
      await hook.rerender({ ids });
    },
  };
}
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const callsFor = () => asked.mock.calls.map(([ids]) => ids.join());

test('people are asked about once each, and again each minute while their screen is seen', async () => {
  const { result, show, unmount } = await watch(['b', 'a', '', 'b']);
  expect(result.current).toEqual({
    a: { online: true, lastSeenAt: null },
    b: { online: false, lastSeenAt: null },
  });
  const before = result.current;
  await wait(MINUTE_MS);
  expect(result.current).toBe(before);

  online = new Set(['b']);
  await show(false);
  await wait(MINUTE_MS);
  expect(callsFor()).toEqual(['a,b', 'a,b']);
  await act(async () => notifyInAppReturn(0));
  expect(callsFor()).toHaveLength(2);
  await show(true);
  expect(callsFor()).toHaveLength(3);
  expect(result.current.b?.online).toBe(true);
  online = new Set();
  await act(async () => notifyInAppReturn(0));
  expect(callsFor()).toHaveLength(4);
  expect(result.current.b?.online).toBe(false);

  await unmount();
  await wait(2 * MINUTE_MS);
  expect(callsFor()).toHaveLength(4);
});

test('who leaves the list is forgotten at once; a failed call keeps the rest', async () => {
  const { result, rerender } = await watch(['a', 'b']);
  asked.mockRejectedValueOnce(new Error('no answer'));
  await rerender({ ids: ['b'] });
  expect(result.current).toEqual({ b: { online: false, lastSeenAt: null } });
});

test('long lists are asked for in parts', async () => {
  await watch(Array.from({ length: 120 }, (_, n) => `u${n}`));
  expect(asked.mock.calls.map(([ids]) => ids.length)).toEqual([50, 50, 20]);
});

test('who seemed to be away and writes is asked about at once, and then no more', async () => {
  const hear = jest.spyOn(wsClient, 'subscribe');
  const asks = jest.spyOn(messagesApi, 'getPresence');
  const answer = (is_online: boolean) =>
    asks.mockResolvedValue({ users: [{ user_id: 'a', is_online, last_seen_at: null }] });
  answer(false);
  const { unmount } = await renderHook(() => useLivePresence(['a'], { source: 'conversation' }));
  const write = (sender_id: string) =>
    act(async () => hear.mock.lastCall?.[0]({ type: 'message', data: { sender_id } }));
  await write('b');
  expect(asks).toHaveBeenCalledTimes(1);
  answer(true);
  await write('a');
  await write('a');
  expect(asks).toHaveBeenCalledTimes(2);
  await unmount();
});
