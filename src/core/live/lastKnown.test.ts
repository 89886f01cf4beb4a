import { act, renderHook } from '@testing-library/react-native';
import { forgetSession, sessionNumber } from '../personalMemory';
import { isLastKnownFresh, recallLastKnown, rememberLastKnown, useLastKnown } from './lastKnown';

afterEach(() => {
  jest.useRealTimers();
  forgetSession();
});

test('eighty values are kept; the one written longest ago goes first', () => {
  for (let n = 0; n < 80; n += 1) rememberLastKnown(`k${n}`, n);
  rememberLastKnown('k0', 'rewritten');
  recallLastKnown('k1');
  rememberLastKnown('k80', 80);
  expect(['k0', 'k1', 'k2', 'k80'].map((key) => recallLastKnown(key))).toEqual([
    'rewritten',
    undefined,
    2,
    80,
  ]);
});

test('a value can be too old for one reader and forgotten by that', () => {
  jest.useFakeTimers();
  rememberLastKnown('k', 'v');
  expect(isLastKnownFresh('k')).toBe(true);
  jest.advanceTimersByTime(60_000);
  expect(isLastKnownFresh('k')).toBe(false);
  expect(recallLastKnown('k')).toBe('v');
  expect(recallLastKnown('k', 59_000)).toBeUndefined();
  expect(recallLastKnown('k')).toBeUndefined();

  rememberLastKnown('k', 'v');
  jest.setSystemTime(Date.now() - 3_600_000);
  expect(isLastKnownFresh('k')).toBe(false);

  rememberLastKnown('empty', []);
  rememberLastKnown('null', null);
  expect([isLastKnownFresh('empty'), isLastKnownFresh('null')]).toEqual([false, false]);
});

test('a section shows what it knew, follows its key, and takes no answer of an ended session', async () => {
  rememberLastKnown('service:a', 'A');
  const { result, rerender } = await renderHook(
    ({ key }: { key: string }) => useLastKnown(key, 'nothing'),
    { initialProps: { key: 'service:a' } },
  );
  expect(result.current).toMatchObject({ value: 'A', known: true });
  const setA = result.current.set;

  await rerender({ key: 'service:b' });
  expect(result.current).toMatchObject({ value: 'nothing', known: false });
  await act(async () => {
    setA('A, late');
    result.current.set('B');
  });
  expect(result.current).toMatchObject({ value: 'B', known: true });
  expect(recallLastKnown('service:a')).toBe('A, late');

  forgetSession();
  await act(async () => result.current.set('of the last person'));
  expect(result.current.value).toBe('B');
  expect(recallLastKnown('service:b')).toBeUndefined();

  await act(async () => result.current.set('asked for anew', sessionNumber()));
  expect(result.current.value).toBe('asked for anew');
});
