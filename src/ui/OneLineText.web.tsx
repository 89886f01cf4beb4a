import { useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

interface OneLineTextProps {
  children: string;
  style: StyleProp<TextStyle>;
  minScale: number;
  maxFontScale: number;
}

/** The browser does not shrink a text to its box by itself. */
export function OneLineText({ children, style, minScale }: OneLineTextProps) {
  const text = useRef<Text>(null);
  const fontSize = StyleSheet.flatten(style).fontSize ?? 14;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text has another width
  useLayoutEffect(() => {
    const box = text.current as unknown as HTMLElement | null;
    if (!box) return;
    const shrink = () => {
      box.style.fontSize = `${fontSize}px`;
      // Whole pixels are too coarse: a text that is longer by a part of one is cut all the same.
      const content = document.createRange();
      content.selectNodeContents(box);
      const room = box.getBoundingClientRect().width / content.getBoundingClientRect().width;
      const scale = Math.max(minScale, Math.min(1, room));
      box.style.fontSize = `${fontSize * scale}px`;
    };
    shrink();
    const resized = new ResizeObserver(shrink);
    resized.observe(box);
    return () => resized.disconnect();
  }, [children, fontSize, minScale]);

  return (
    <Text ref={text} numberOfLines={1} style={style}>
      {children}
    </Text>
  );
}
