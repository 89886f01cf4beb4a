import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { forgetSession } from '@/core/personalMemory';
import { ActionSheet } from './ActionSheet';
import { Button } from './Button';
import { useAction, useSilentAction } from './useAction';
import { useSingleRuns } from './useSingleRun';

const onClose = jest.fn();
const stopUploads = jest.fn();
const onPress = jest.fn();
const choose = jest.fn();

test.each<[state: string, props: object, backdropCloses: boolean, buttonCloses: boolean]>([
  ['at rest', {}, true, true],
  ['while its action runs', { busy: true }, false, false],
  ['while files upload', { stopUploads }, false, true],
])('what a press does %s', async (_state, props, backdropCloses, buttonCloses) => {
  jest.clearAllMocks();
  await render(
    <ActionSheet title="Deliver" onClose={onClose} primary={{ label: 'Send', onPress }} {...props}>
      <Button label="Add a file" onPress={choose} />
    </ActionSheet>,
  );
  await fireEvent.press(screen.getByTestId('sheet-backdrop', { includeHiddenElements: true }));
  expect(onClose).toHaveBeenCalledTimes(backdropCloses ? 1 : 0);
  expect(stopUploads).not.toHaveBeenCalled();

  await fireEvent.press(screen.getByRole('button', { name: 'Add a file' }));
  expect(choose).toHaveBeenCalledTimes('busy' in props ? 0 : 1);

  onClose.mockClear();
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(onClose).toHaveBeenCalledTimes(buttonCloses ? 1 : 0);
  expect(stopUploads).toHaveBeenCalledTimes('stopUploads' in props ? 1 : 0);
});

test('each row of a list runs once at a time, beside the others', async () => {
  const { result } = await renderHook(useSingleRuns);
  const run = (row: string, work: () => Promise<void>) => result.current[1](row, work);
  let finish = () => {};
  const work = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  await act(async () => {
    void run('a', work);
    void run('a', work);
    await run('b', async () => {});
  });
  expect(work).toHaveBeenCalledTimes(1);
  expect([...result.current[0]]).toEqual(['a']);
  await act(async () => finish());
  expect([...result.current[0]]).toEqual([]);
});

test('a press before the end of the work is drawn does nothing', async () => {
  const { result } = await renderHook(useSingleRuns);
  const work = jest.fn(async () => {});
  const press = () => result.current[1]('a', work);
  await act(async () => {
    await press();
    await press();
  });
  expect(work).toHaveBeenCalledTimes(1);
  await act(press);
  expect(work).toHaveBeenCalledTimes(2);
});

test('a row is held while its question stands, and looks busy once the work begins', async () => {
  const { result } = await renderHook(useSingleRuns);
  const answers: ((yes: boolean) => void)[] = [];
  const ask = jest.fn(() => new Promise<boolean>((answer) => answers.push(answer)));
  const work = jest.fn(() => new Promise<void>(() => {}));
  const press = () => act(async () => void result.current[1]('a', work, ask));
  await press();
  await press();
  expect(ask).toHaveBeenCalledTimes(1);
  await act(async () => answers[0]?.(false));
  await press();
  expect(work).not.toHaveBeenCalled();
  expect([...result.current[0]]).toEqual([]);
  await act(async () => answers[1]?.(true));
  expect([...result.current[0]]).toEqual(['a']);
});

test('an action tells its failure in words until the next try', async () => {
  const { result } = await renderHook(() => useAction());
  const run = (work: () => Promise<void>) =>
    act(async () =>
      expect(await result.current.run(work, undefined, 'Try again.')).toBe(work === done),
    );
  const done = async () => {};
  await run(() => Promise.reject(new Error('unreadable')));
  expect(result.current).toMatchObject({ busy: false, error: 'Try again.' });
  await run(done);
  expect(result.current.error).toBeNull();
});

test('an action that outlives its session counts as not done', async () => {
  const { result } = await renderHook(() => useAction());
  await act(async () =>
    expect(await result.current.run(async () => void forgetSession())).toBe(false),
  );
});

test.each([
  ['once it is done', () => useAction(), async () => {}, [['Done']]],
  ['not when it failed', () => useAction(), () => Promise.reject(new Error()), []],
  ['not of a step on the way', useSilentAction, async () => {}, []],
])('a screen reader hears of an action %s', async (_when, useIt, work, heard) => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockClear();
  const { result } = await renderHook(useIt);
  await act(async () => void (await result.current.run(work)));
  expect(announce.mock.calls).toEqual(heard);
});
