import { forgetSession, sessionNumber } from '@/core/personalMemory';
import { readListSnapshot, saveListSnapshot } from '../listSnapshots';
import { cachedRead, invalidateReads, noteWrite } from './readCache';

const TTL_MS = 15_000;

beforeEach(() => {
  jest.useFakeTimers();
  invalidateReads();
});
afterEach(() => jest.useRealTimers());

/** A server whose answers count up, each a second after its call. */
function countingServer() {
  let calls = 0;
  return async () => {
    calls += 1;
    const answer = calls;
    await new Promise((done) => setTimeout(done, 1000));
    return answer;
  };
}

async function settled<T>(read: Promise<T>): Promise<T> {
  await jest.advanceTimersByTimeAsync(1000);
  return read;
}

test('callers at one time share a call, later ones its answer until it is too old', async () => {
  const fetch = countingServer();
  const read = (options = {}) => cachedRead('k', fetch, { ttlMs: TTL_MS, ...options });
  const both = [read(), read()];
  expect(await settled(Promise.all(both))).toEqual([1, 1]);
  expect(await read()).toBe(1);
  expect(await settled(read({ fresh: true }))).toBe(2);
  jest.advanceTimersByTime(TTL_MS);
  // In its grace period the old answer serves while the next one is on its way.
  expect(await read({ staleMs: 5000 })).toBe(2);
  expect(await settled(read())).toBe(3);
});

test.each([
  ['the phone’s clock is set back', () => jest.setSystemTime(Date.now() - 3_600_000), 1],
  ['the phone has slept', () => jest.setSystemTime(Date.now() + TTL_MS), 2],
])('an answer grows old as time passes, also when %s', async (_when, change, then) => {
  const fetch = countingServer();
  const read = () => cachedRead('k', fetch, { ttlMs: TTL_MS });
  await settled(read());
  change();
  expect(await settled(read())).toBe(then);
  jest.advanceTimersByTime(TTL_MS);
  expect(await settled(read())).toBe(then + 1);
});

test('a failed read leaves nothing behind', async () => {
  const fetch = jest.fn().mockRejectedValueOnce(new Error('down')).mockResolvedValue('up');
  const read = () => cachedRead('k', fetch, { ttlMs: TTL_MS });
  await expect(read()).rejects.toThrow('down');
  expect(await read()).toBe('up');
});

test.each([
  ['a write', noteWrite, true],
  ['the end of the session', forgetSession, false],
])(
  '%s voids what was read before, also what is still on its way',
  async (_name, end, sparesLasting) => {
    const volatile = countingServer();
    const lasting = countingServer();
    const counts = () => cachedRead('counts', volatile, { ttlMs: TTL_MS });
    const categories = () => cachedRead('categories', lasting, { ttlMs: TTL_MS, volatile: false });
    await settled(Promise.all([counts(), categories()]));
    end();
    const late = counts();
    end();
    expect(await settled(late)).toBe(2);
    expect(await settled(counts())).toBe(3);
    expect(await settled(categories())).toBe(sparesLasting ? 1 : 2);
  },
);

test('a list comes back as it was left, for ten minutes and within its session', () => {
  const loadedIn = sessionNumber();
  saveListSnapshot('orders', ['row'], loadedIn);
  jest.advanceTimersByTime(600_000);
  expect(readListSnapshot('orders')).toEqual(['row']);
  jest.advanceTimersByTime(1);
  expect(readListSnapshot('orders')).toBeNull();

  saveListSnapshot('orders', ['row'], loadedIn);
  forgetSession();
  expect(readListSnapshot('orders')).toBeNull();
  saveListSnapshot('orders', ['row'], loadedIn);
  expect(readListSnapshot('orders')).toBeNull();
});
