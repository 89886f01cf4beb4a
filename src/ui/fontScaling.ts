import { PixelRatio } from 'react-native';

/** The largest font size that is enlarged. */
export const BODY_MAX = 16;
/** Points added to body sizes. */
export const STEP = 1;
/** How far the ink of the app's faces reaches below the baseline, in em. */
export const READEX_INK_DESCENT_EM = 0.5;

const APP_FACE_PREFIX = 'ReadexPro-';

/** Ascent and descent in em. */
const BOLD_METRICS = { ascent: 1.157, descent: 0.555 };
const FACE_METRICS: Record<string, typeof BOLD_METRICS> = {
  'ReadexPro-Regular': { ascent: 1.134, descent: 0.514 },
  'ReadexPro-Medium': { ascent: 1.142, descent: 0.528 },
  'ReadexPro-SemiBold': { ascent: 1.149, descent: 0.541 },
  'ReadexPro-Bold': BOLD_METRICS,
};

type LooseStyle = Record<string, unknown>;

function isStyle(value: unknown): value is LooseStyle {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function scaledFontSize(size: number): number {
  return size <= BODY_MAX ? size + STEP : size;
}

/** Adjusts a map of named styles to the app's typeface; styles nested deeper stay as they are. */
export function scaleFontSizes<T>(
  styles: T,
  platform = 'android',
  pixelRatio: number = PixelRatio.get(),
): T {
  if (!isStyle(styles)) return styles;
  const scaled: LooseStyle = {};
  for (const [name, style] of Object.entries(styles)) {
    if (!isStyle(style)) {
      scaled[name] = style;
      continue;
    }
    const enlarged = enlarge(style);
    scaled[name] = platform === 'android' ? withDescentRoom(enlarged, pixelRatio) : enlarged;
  }
  return scaled as T;
}

function enlarge(style: LooseStyle): LooseStyle {
  const { fontSize, lineHeight } = style;
  if (typeof fontSize !== 'number' || fontSize > BODY_MAX) return style;
  return {
    ...style,
    fontSize: scaledFontSize(fontSize),
    ...(typeof lineHeight === 'number' && { lineHeight: lineHeight + STEP }),
  };
}

/** Rounds up to whole device pixels, so that no row of ink is lost to rounding. */
function snapUpToPixels(points: number, pixelRatio: number): number {
  const ROUNDING_NOISE = 0.000001;
  return Math.ceil(points * pixelRatio - ROUNDING_NOISE) / pixelRatio;
}

/** Points that the ink would reach below a text's box. */
export function descentShortfall(fontSize: number, lineHeight: number, paddingBottom = 0): number {
  const belowBaseline = (lineHeight - 0.75 * fontSize) / 2;
  return Math.max(0, Math.ceil(READEX_INK_DESCENT_EM * fontSize - belowBaseline - paddingBottom));
}

/** Text in the app's face whose box is nobody else's measure: no frame, no fixed height. */
function hasFreeTextBox(style: LooseStyle): boolean {
  const { fontFamily, fontSize } = style;
  if (typeof fontSize !== 'number') return false;
  if (typeof fontFamily !== 'string' || !fontFamily.startsWith(APP_FACE_PREFIX)) return false;
  const framed = Object.entries(style).some(
    ([key, value]) =>
      value !== undefined &&
      (key === 'includeFontPadding' ||
        key === 'backgroundColor' ||
        key === 'height' ||
        key === 'maxHeight' ||
        (key.startsWith('border') && key.endsWith('Width'))),
  );
  return !framed && style.position !== 'absolute';
}

/** Room for the deep descenders of the app's face, without the toolkit's own font padding. */
export function withDescentRoom(style: LooseStyle, pixelRatio: number): LooseStyle {
  if (!hasFreeTextBox(style)) return style;
  const fontSize = style.fontSize as number;
  const snap = (points: number) => snapUpToPixels(points, pixelRatio);

  if (typeof style.lineHeight !== 'number') {
    const padded = ['padding', 'paddingVertical', 'paddingTop', 'paddingBottom'].some(
      (key) => style[key] !== undefined,
    );
    if (padded) return style;
    const { ascent, descent } = FACE_METRICS[style.fontFamily as string] ?? BOLD_METRICS;
    return {
      ...style,
      includeFontPadding: false,
      paddingTop: snap((ascent - 1) * fontSize),
      paddingBottom: snap((descent - 0.25) * fontSize),
    };
  }

  const top = style.paddingTop ?? style.paddingVertical ?? style.padding ?? 0;
  const bottom = style.paddingBottom ?? style.paddingVertical ?? style.padding ?? 0;
  const margin = style.marginBottom ?? style.marginVertical ?? style.margin ?? 0;
  if (typeof top !== 'number' || typeof bottom !== 'number' || typeof margin !== 'number') {
    return style;
  }
  const shortfall = descentShortfall(fontSize, style.lineHeight, bottom);
  if (shortfall === 0) return { ...style, includeFontPadding: false };
  const paddingBottom = snap(bottom + shortfall);
  return {
    ...style,
    includeFontPadding: false,
    paddingBottom,
    // The room comes out of the margin, so that the text takes no more height than before.
    marginBottom: Math.round((margin - (paddingBottom - bottom)) * 100) / 100,
    ...(top !== 0 && { paddingTop: snap(top) }),
  };
}
