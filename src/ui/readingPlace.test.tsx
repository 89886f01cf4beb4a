import { render } from '@testing-library/react-native';
import { type HostInstance, Text } from 'react-native';
import type { PushedScreen } from '@/core/pushedScreens';
import { ScreenTabContext, StackEntryContext } from '@/core/tabPlace';
import { moveReaderTo, readerPresses } from '@/device/readerPlace';
import { ReadingPlace, useScreenTitle } from './readingPlace';

jest.mock('@/device/readerPlace', () => ({ moveReaderTo: jest.fn(), readerPresses: jest.fn() }));
const moved = jest.mocked(moveReaderTo);

const Title = () => <Text ref={useScreenTitle()}>Orders</Text>;

const screenOf = (entry: PushedScreen | null, covered: boolean) => (
  <ScreenTabContext value="home">
    <StackEntryContext value={entry}>
      <ReadingPlace covered={covered}>
        <Title />
      </ReadingPlace>
    </StackEntryContext>
  </ScreenTabContext>
);

/** Opens a screen and comes back to it from another one; tells where a screen reader was led. */
async function comeBack(entry: PushedScreen | null, pressed: Partial<HostInstance>[]) {
  moved.mockClear();
  const view = await render(screenOf(entry, false));
  const opened = moved.mock.calls.map(([place]) => place);
  for (const place of opened) Object.assign(place, { isConnected: true });
  const [hear] = jest.mocked(readerPresses).mock.lastCall!;
  for (const one of pressed) hear(one as HostInstance);
  await view.rerender(screenOf(entry, true));
  moved.mockClear();
  await view.rerender(screenOf(entry, false));
  return { opened, returned: moved.mock.lastCall?.[0] };
}

const row = { isConnected: true };
const goneOption = { isConnected: false };

test('a screen reader begins at the title, and comes back to what it pressed', async () => {
  const { opened, returned } = await comeBack({ kind: 'contracts' }, [row, goneOption]);
  expect(opened).toHaveLength(1);
  expect(returned).toBe(row);
});

test('where what was pressed has gone, it comes back to the title', async () => {
  const { opened, returned } = await comeBack({ kind: 'contracts' }, [goneOption]);
  expect(returned).toBe(opened[0]);
});

test("on a tab's own screen it stays on the tab that was pressed", async () => {
  expect((await comeBack(null, [row])).opened).toEqual([]);
});
