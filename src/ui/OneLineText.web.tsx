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
    let scale = 1;
    const draw = () => {
      box.style.fontSize = `${fontSize * scale}px`;
    };
    draw();
    const shrink = () => {
      // Whole pixels are too coarse: a text that is longer by a part of one is cut all the same.
      const content = document.createRange();
      content.selectNodeContents(box);
      const fullWidth = content.getBoundingClientRect().width / scale;
      const room = box.getBoundingClientRect().width / fullWidth;
      // Letters don't shrink evenly: without a hair of room the last ones are cut off.
      const fitting = room < 1 ? Math.max(minScale, room - MEASURING_ERROR) : 1;
      // The smaller text has another size, which is reported again.
      if (fitting === scale || (scale < 1 && Math.abs(fitting - scale) < 2 * MEASURING_ERROR))
        return;
      scale = fitting;
      draw();
    };
    // It reports for the first time when the page has its layout and is about to be drawn.
    const resized = new ResizeObserver(shrink);
    resized.observe(box);
    return () => resized.disconnect();
  }, [props.children, fontSize, minScale]);

  return <Text {...props} ref={text} numberOfLines={1} />;
}
