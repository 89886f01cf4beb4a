import { scaleFontSizes } from './fontScaling';
import { lightColors } from './palettes';
import { text } from './text';

/** How far a tanwin below a reh reaches under the baseline. */
const DEEPEST_INK_EM = 0.59;
/** By how much the faces reach further above the baseline than below it. */
const ASCENT_SURPLUS_EM: Record<string, number> = {
  'ReadexPro-Regular': 0.62,
  'ReadexPro-Medium': 0.614,
  'ReadexPro-SemiBold': 0.608,
};

function drawn(name: keyof typeof text) {
  const { style } = scaleFontSizes({ style: text[name](lightColors) }) as {
    style: { fontFamily: string; fontSize: number; lineHeight: number; paddingBottom?: number };
  };
  return style;
}

test.each(Object.keys(text) as (keyof typeof text)[])(
  '%s leaves room for the deepest letters',
  (name) => {
    const { fontFamily, fontSize, lineHeight, paddingBottom = 0 } = drawn(name);
    const below = (lineHeight - ASCENT_SURPLUS_EM[fontFamily]! * fontSize) / 2 + paddingBottom;
    expect(below / fontSize).toBeGreaterThanOrEqual(DEEPEST_INK_EM);
  },
);

test.each(['display', 'title', 'heading', 'item', 'body'] as const)(
  '%s keeps a hidden third line out of sight',
  (name) => {
    const { fontSize, lineHeight } = drawn(name);
    expect(lineHeight / fontSize).toBeGreaterThanOrEqual(1.65);
  },
);
