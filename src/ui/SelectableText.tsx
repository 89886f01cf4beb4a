import type { Ref } from 'react';
import { Text, type TextProps } from 'react-native';
import { useScreenReader } from '@/device/screenReader';

/**
 * Words that a person may want to copy. To Android they can be pressed, which a screen reader would
 * say of each; it has its own ways to copy.
 */
export function SelectableText(text: TextProps & { ref?: Ref<Text> }) {
  return <Text {...text} selectable={!useScreenReader()} />;
}
