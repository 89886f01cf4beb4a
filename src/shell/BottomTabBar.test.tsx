import { render } from '@testing-library/react-native';
import { TabVisibleContext } from '@/core/tabPlace';
import { moveReaderTo } from '@/device/readerPlace';
import { BottomTabBar } from './BottomTabBar';

jest.mock('@/device/readerPlace', () => ({ moveReaderTo: jest.fn() }));

const barBelow = (isCovered: boolean) => (
  <TabVisibleContext value={!isCovered}>
    <BottomTabBar />
  </TabVisibleContext>
);

test('after a sign-in, which leaves nothing of what was pressed, a screen reader goes on at the tab', async () => {
  const view = await render(barBelow(false));
  await view.rerender(barBelow(true));
  expect(moveReaderTo).not.toHaveBeenCalled();
  await view.rerender(barBelow(false));
  expect(moveReaderTo).toHaveBeenCalledTimes(1);
});
