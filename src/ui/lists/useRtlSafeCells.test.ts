import { createLayoutGate } from './useRtlSafeCells';

const mockCapture = jest.fn();
jest.mock('@/core/crashReports', () => ({
  captureCrashError: (...args: unknown[]) => mockCapture(...args),
}));

const layout = (x: number) =>
  ({ nativeEvent: { layout: { x, y: 0, width: 1, height: 1 } } }) as never;

test('layouts wait for the content size, in the order of their cells', () => {
  const gate = createLayoutGate(false);
  const seen: string[] = [];
  const report = (cell: string, x: number) =>
    gate.pass(cell, layout(x), ({ nativeEvent }) => seen.push(`${cell}${nativeEvent.layout.x}`));

  report('a', 1);
  report('b', 2);
  report('gone', 3);
  report('a', 4);
  gate.forget('gone');
  expect(seen).toEqual([]);
  gate.open();
  expect(seen).toEqual(['a4', 'b2']);
  report('c', 5);
  expect(seen).toEqual(['a4', 'b2', 'c5']);
});

test('a failing cell is reported and stops no other', () => {
  const gate = createLayoutGate(false);
  const failure = new Error('no length');
  const next = jest.fn();
  gate.pass('a', layout(0), () => {
    throw failure;
  });
  gate.pass('b', layout(0), next);
  gate.open();
  expect(mockCapture).toHaveBeenCalledWith(failure, { where: 'list-cell-layout' });
  expect(next).toHaveBeenCalledTimes(1);
});
