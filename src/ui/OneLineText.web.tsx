import { useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

interface OneLineTextProps {
  children: string;
  style: StyleProp<TextStyle>;
  minScale: number;
  maxFontScale: number;
}

const MEASURING_ERROR = 0.01;

/** The browser does not shrink a text to its box by itself. */
export function OneLineText({ children, style, minScale }: OneLineTextProps) {
  const text = useRef<Text>(null);
  const fontSize = StyleSheet.flatten(style).fontSize ?? 14;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text has another width
  useLayoutEffect(() => {
    const box = text.current as unknown as HTMLElement | null;
    if (!box) return;
    let scale = 1;
    const shrink = () => {
      // Whole pixels are too coarse: a text that is longer by a part of one is cut all the same.
      const content = document.createRange();
      content.selectNodeContents(box);
      const fullWidth = content.getBoundingClientRect().width / scale;
      const room = box.getBoundingClientRect().width / fullWidth;
      const fitting = Math.max(minScale, Math.min(1, room));
      // The smaller text has another size, which is reported again.
      if (fitting === scale || (scale < 1 && Math.abs(fitting - scale) < MEASURING_ERROR)) return;
      scale = fitting;
      box.style.fontSize = `${fontSize * scale}px`;
    };
    // It reports for the first time when the page has its layout and is about to be drawn.
    const resized = new ResizeObserver(shrink);
    resized.observe(box);
    return () => {
      resized.disconnect();
      box.style.fontSize = '';
    };
  }, [children, fontSize, minScale]);

  return (
    <Text ref={text} numberOfLines={1} style={style}>
      {children}
    </Text>
  );
}
