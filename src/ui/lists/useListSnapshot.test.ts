import { act, renderHook } from '@testing-library/react-native';
import { readListSnapshot, saveListSnapshot } from '@/core/listSnapshots';
import { forgetSession, sessionNumber } from '@/core/personalMemory';
import { useListSnapshot } from './useListSnapshot';

type Saved = { rows: string[]; mode: string };
const KEY = 'orders';
const saved = { rows: ['a'], mode: 'client', scrollOffset: 500, seen: 0.6 };

beforeEach(forgetSession);

function openScreen(fits?: (data: Saved) => boolean) {
  return renderHook(() => {
    const list = useListSnapshot<Saved>(KEY, fits);
    return list;
  });
}

const scrolledTo = (y: number) =>
  ({
    nativeEvent: {
      contentOffset: { x: 0, y },
      layoutMeasurement: { width: 390, height: 700 },
      contentSize: { width: 390, height: 2000 },
    },
  }) as never;

test('a list comes back with its rows and its place', async () => {
  const first = await openScreen();
  expect(first.result.current.restored).toBeNull();
  first.result.current.keep({ rows: ['a'], mode: 'client' });
  first.result.current.onScroll(scrolledTo(500));
  await first.unmount();

  const second = await openScreen();
  expect(second.result.current.restored).toEqual(saved);
  // With fewer rows at once, it would end above its place.
  expect(second.result.current.rowsAtStart(100, 6)).toBeGreaterThanOrEqual(60);
  expect(second.result.current.rowsAtStart(5, 6)).toBe(6);
  // Left without having scrolled, it still has its old place.
  second.result.current.keep({ rows: ['a'], mode: 'client' });
  await second.unmount();
  expect(readListSnapshot(KEY)).toEqual(saved);
});

test('the place is taken again as the content grows, and not for ever', async () => {
  const scrollToOffset = jest.fn();
  const grow = async (heights: number[]) => {
    saveListSnapshot(KEY, saved);
    scrollToOffset.mockClear();
    const { result } = await openScreen();
    result.current.listRef.current = { scrollToOffset } as never;
    await act(() => {
      for (const height of heights) result.current.onContentSizeChange(390, height);
    });
    return scrollToOffset.mock.calls.length;
  };
  expect(await grow([0, 200, 500, 900])).toBe(2);
  expect(scrollToOffset).toHaveBeenLastCalledWith({ offset: 500, animated: false });
  expect(await grow(Array(20).fill(100))).toBe(8);
});

test('a snapshot that the screen turns down gives up its place too', async () => {
  saveListSnapshot(KEY, saved);
  const { result } = await openScreen(({ mode }) => mode === 'freelancer');
  const scrollToOffset = jest.fn();
  result.current.listRef.current = { scrollToOffset } as never;
  result.current.onContentSizeChange(390, 900);
  expect(result.current.restored).toBeNull();
  expect(scrollToOffset).not.toHaveBeenCalled();
});

test('a screen that lives through a sign-out saves only what it asked for afterwards', async () => {
  const old = await openScreen();
  old.result.current.keep({ rows: ['old'], mode: 'client' });
  forgetSession();
  await old.unmount();
  expect(readListSnapshot(KEY)).toBeNull();

  const living = await openScreen();
  forgetSession();
  living.result.current.keep({ rows: ['new'], mode: 'client' }, sessionNumber());
  await living.unmount();
  expect(readListSnapshot(KEY)).toMatchObject({ rows: ['new'] });
});

test('nothing to keep forgets what was saved', async () => {
  saveListSnapshot(KEY, saved);
  const { result, unmount } = await openScreen();
  result.current.keep(null);
  await unmount();
  expect(readListSnapshot(KEY)).toBeNull();
});
