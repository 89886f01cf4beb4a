import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontScale } from '@/device/fontScale';
import type { OneLineTextProps } from './OneLineText';

const MEASURING_ERROR = 0.01;

/** The browser neither shrinks a text to its box by itself nor limits the system's font size. */
export function OneLineText({ minScale, maxFontScale, ...props }: OneLineTextProps) {
  const text = useRef<Text>(null);
  const { fontSize: enlarged = 14 } = StyleSheet.flatten(props.style);
  const fontSize = enlarged * Math.min(1, maxFontScale / fontScale());

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text has another width
  useLayoutEffect(() => {
    const box = text.current as unknown as HTMLElement | null;
    if (!box) return;
    const draw = (scale: number) => {
      box.style.fontSize = `${fontSize * scale}px`;
    };
    const fit = () => {
      // In full size it takes all the room that there is, which may be more than before.
      draw(1);
      // Whole pixels are too coarse: a text that is longer by a part of one is cut all the same.
      const content = document.createRange();
      content.selectNodeContents(box);
      const room = box.getBoundingClientRect().width / content.getBoundingClientRect().width;
      // Letters don't shrink evenly: without a hair of room the last ones are cut off.
      if (room < 1) draw(Math.max(minScale, room - MEASURING_ERROR));
    };
    // It reports for the first time when the page has its layout and is about to be drawn.
    const resized = new ResizeObserver(fit);
    resized.observe(box);
    // Where a neighbour goes, the smaller text keeps its own size.
    if (box.parentElement) resized.observe(box.parentElement);
    return () => resized.disconnect();
  }, [props.children, fontSize, minScale]);

  return <Text {...props} ref={text} numberOfLines={1} />;
}
