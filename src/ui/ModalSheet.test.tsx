import { fireEvent, render, screen } from '@testing-library/react-native';
import { type StyleProp, Text, type ViewStyle } from 'react-native';
import { ModalSheet, sheetBottomPadding } from './ModalSheet';

test.each<[string, StyleProp<ViewStyle>, number]>([
  ['less than the phone needs', { paddingBottom: 8 }, 24],
  ['more than that', { paddingBottom: 32 }, 32],
  ['none at the bottom itself', { paddingBottom: '5%', paddingVertical: 30, padding: 40 }, 30],
  ['a nested list of styles', [{ padding: 10 }, [{ padding: 40 }]], 40],
  ['nothing', undefined, 24],
])('bottom space when the sheet sets %s', (_what, style, expected) => {
  expect(sheetBottomPadding(style, 24)).toBe(expected);
});

test('the backdrop closes the sheet, but not while its action runs', async () => {
  const onClose = jest.fn();
  const sheet = (dismissible: boolean) => (
    <ModalSheet visible onClose={onClose} dismissible={dismissible}>
      <Text>Content</Text>
    </ModalSheet>
  );
  const backdrop = () => screen.getByTestId('sheet-backdrop', { includeHiddenElements: true });

  await render(sheet(false));
  await fireEvent.press(backdrop());
  expect(onClose).not.toHaveBeenCalled();

  await screen.rerender(sheet(true));
  await fireEvent.press(backdrop());
  expect(onClose).toHaveBeenCalledTimes(1);
});
