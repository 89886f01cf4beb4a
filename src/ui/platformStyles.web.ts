import { fontScale } from '@/device/fontScale';
import { fitToLetters } from './fontScaling';
import type { Palette } from './palettes';

type LooseStyle = Record<string, unknown>;

// The phone mirrors these by itself; the browser only knows the edges by name.
const EDGE_NAMES: Record<string, string> = {
  left: 'start',
  right: 'end',
  marginLeft: 'marginStart',
  marginRight: 'marginEnd',
  paddingLeft: 'paddingStart',
  paddingRight: 'paddingEnd',
  borderLeftWidth: 'borderStartWidth',
  borderRightWidth: 'borderEndWidth',
  borderLeftColor: 'borderStartColor',
  borderRightColor: 'borderEndColor',
  borderTopLeftRadius: 'borderTopStartRadius',
  borderTopRightRadius: 'borderTopEndRadius',
  borderBottomLeftRadius: 'borderBottomStartRadius',
  borderBottomRightRadius: 'borderBottomEndRadius',
};

export function platformStyles<T extends object>(styles: T, colors: Palette): T {
  const drawn: LooseStyle = {};
  for (const [name, style] of Object.entries(fitToLetters(styles))) {
    drawn[name] =
      typeof style === 'object' && style !== null && !Array.isArray(style)
        ? unscaledStyle(style, colors)
        : style;
  }
  return drawn as T;
}

export function unscaledStyle<T extends object>(style: T, colors: Palette): T {
  const systemScale = fontScale();
  // A long word would else keep its text as wide as itself.
  const drawn: LooseStyle = 'fontSize' in style ? { minWidth: 0 } : {};
  for (const [key, value] of Object.entries(style)) {
    if (value === undefined) continue;
    if (key === 'includeFontPadding') continue;
    if (key === 'elevation') {
      drawn.boxShadow = shadow(value as number, colors.shadow.color);
    } else if ((key === 'fontSize' || key === 'lineHeight') && typeof value === 'number') {
      drawn[key] = value * systemScale;
    } else {
      const edge = EDGE_NAMES[key];
      if (!edge) drawn[key] = value;
      else if ((style as LooseStyle)[edge] === undefined) drawn[edge] = value;
    }
  }
  return drawn as T;
}

function shadow(depth: number, color: string): string {
  if (depth <= 0) return 'none';
  const SHADOW_ALPHA = '33';
  return `0px ${Math.ceil(depth / 2)}px ${depth * 2}px ${color}${SHADOW_ALPHA}`;
}
