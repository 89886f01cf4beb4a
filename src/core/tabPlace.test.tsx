import { renderHook } from '@testing-library/react-native';
import { awaitOutcome } from './awaitedOutcome';
import { forgetSession } from './personalMemory';
import { TabVisibleContext, useClosedUnseen } from './tabPlace';

test('a sheet whose matter is settled unseen closes, also after a session that died as something was sent', async () => {
  void awaitOutcome(new Promise(() => {}));
  const close = jest.fn();
  const { rerender } = await renderHook(
    ({ isSettled }: { isSettled: boolean }) => useClosedUnseen(isSettled, close),
    {
      initialProps: { isSettled: false },
      wrapper: ({ children }) => <TabVisibleContext value={false}>{children}</TabVisibleContext>,
    },
  );
  await rerender({ isSettled: true });
  expect(close).not.toHaveBeenCalled();

  await forgetSession();
  await rerender({ isSettled: false });
  await rerender({ isSettled: true });
  expect(close).toHaveBeenCalledTimes(1);
});
