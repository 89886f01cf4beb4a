import { renderHook } from '@testing-library/react-native';
import { revealPart } from '@/ui/revealFocusedField';
import { noteEditorOpens, useOpeningEditor } from './openingEditor';

jest.mock('@/ui/revealFocusedField', () => ({ revealPart: jest.fn() }));

test('a list comes to an editor that opens, and stays where it is when the row is drawn again', async () => {
  const drawRow = async () => {
    const { result, unmount } = await renderHook(() => useOpeningEditor(false));
    result.current.place.onLayout();
    result.current.place.onLayout();
    await unmount();
    return result.current.autoFocus;
  };
  noteEditorOpens();
  expect(await drawRow()).toBe(true);
  expect(revealPart).toHaveBeenCalledTimes(1);
  expect(await drawRow()).toBe(false);
  expect(revealPart).toHaveBeenCalledTimes(1);
});
