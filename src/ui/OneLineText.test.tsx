import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { OneLineText } from './OneLineText';

test.each<[words: string, width: number, fontSize: number]>([
  // A box that is as wide as its words.
  ['Profile', 38, 12],
  ['Filters', 36, 12],
  ['البائع', 27, 12],
  ['٥٬٠٤٥٬٠٠٠ د.ع', 60, 12],
  // Less room than the smallest letters need.
  ['الطلبات المكتملة', 30, 9.6],
  ['Messages', 20, 9.6],
])('"%s" in %d points has letters of %d', async (words, width, fontSize) => {
  await render(
    <OneLineText style={{ fontSize: 12 }} minScale={0.8} maxFontScale={1}>
      {words}
    </OneLineText>,
  );
  const text = screen.getByText(words);
  await fireEvent(text, 'layout', { nativeEvent: { layout: { width } } });
  expect(StyleSheet.flatten(text.props.style).fontSize).toBeCloseTo(fontSize);
});
