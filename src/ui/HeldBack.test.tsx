import { renderHook } from '@testing-library/react-native';
import { useHold } from './HeldBack';

test('a page that was let go is not held again when its answers are asked for anew', async () => {
  const { result, rerender } = await renderHook(({ until }: { until: boolean }) => useHold(until), {
    initialProps: { until: false },
  });
  expect(result.current).toBe(true);
  for (const until of [true, false, true, false]) {
    await rerender({ until });
    expect(result.current).toBe(false);
  }
});
