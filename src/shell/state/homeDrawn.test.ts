import type * as HomeDrawn from './homeDrawn';

function newRun(): typeof HomeDrawn {
  let run: typeof HomeDrawn | undefined;
  jest.isolateModules(() => {
    run = require('./homeDrawn');
  });
  return run!;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['never drawn, without a delay', undefined, 0, 15_000],
  ['drawn before the call', 0, undefined, 3000],
  ['drawn a second after it', 1000, undefined, 4000],
  ['drawn too late', 14_000, undefined, 15_000],
])('background work waits: %s', async (_case, drawnAt, delayMs, startsAt) => {
  const { afterHomeDrawn, markHomeDrawn } = newRun();
  if (drawnAt === 0) markHomeDrawn();
  else if (drawnAt !== undefined) setTimeout(markHomeDrawn, drawnAt);
  const started = jest.fn();
  void afterHomeDrawn(delayMs).then(started);
  await jest.advanceTimersByTimeAsync(startsAt - 1);
  expect(started).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(started).toHaveBeenCalledTimes(1);
  expect(jest.getTimerCount()).toBe(0);
});
