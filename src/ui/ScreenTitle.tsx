import { Text, type TextProps } from 'react-native';
import { useScreenTitle } from './readingPlace';
import { SelectableText } from './SelectableText';

/** Where a screen reader begins. */
export function ScreenTitle({ selectable, ...text }: TextProps) {
  const Title = selectable ? SelectableText : Text;
  return <Title ref={useScreenTitle()} role="heading" aria-level={1} {...text} />;
}
