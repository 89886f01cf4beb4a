import { PixelRatio } from 'react-native';
import { enlargedText, sizeDrawnIn } from '@/device/fontScale';

/** The largest font size that is enlarged. */
export const BODY_MAX = 16;
/** Points added to body sizes. */
export const STEP = 1;
/** How far the ink of the app's faces reaches below the baseline, in em. */
export const READEX_INK_DESCENT_EM = 0.5;
/** How far a vowel mark over a tall letter reaches above it, as in "أُرسلت". */
const MARK_INK_ASCENT_EM = 1.32;
/** By how much the faces reach further above the baseline than below it. */
const ASCENT_SURPLUS_EM = 0.6;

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

/** Points on the screen for an authored size: letters follow the phone's font size, paddings don't. */
type AsDrawn = (size: number) => number;
const asAuthored: AsDrawn = (size) => size;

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
  asDrawn: AsDrawn = asAuthored,
): T {
  if (!isStyle(styles)) return styles;
  const scaled: LooseStyle = {};
  for (const [name, style] of Object.entries(styles)) {
    if (!isStyle(style)) {
      scaled[name] = style;
      continue;
    }
    const enlarged = withLineShare(enlarge(style), asDrawn);
    scaled[name] =
      platform === 'android' ? withDescentRoom(enlarged, pixelRatio, asDrawn) : enlarged;
  }
  return scaled as T;
}

/** Android 14 and later enlarge high lines less than the letters in them, which would then touch. */
function withLineShare(style: LooseStyle, asDrawn: AsDrawn): LooseStyle {
  const { fontSize, lineHeight } = style;
  if (typeof fontSize !== 'number' || typeof lineHeight !== 'number') return style;
  const wanted = (lineHeight / fontSize) * asDrawn(fontSize);
  if (asDrawn(lineHeight) >= wanted) return style;
  return { ...style, lineHeight: Math.round(sizeDrawnIn(wanted, asDrawn) * 10) / 10 };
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
export function withDescentRoom(
  style: LooseStyle,
  pixelRatio: number,
  asDrawn: AsDrawn = asAuthored,
): LooseStyle {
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
  const shortfall = descentShortfall(asDrawn(fontSize), asDrawn(style.lineHeight), bottom);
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

/** The same above, for the marks over tall letters: a text is cut at the top of its box, too. */
export function withMarkRoom(style: LooseStyle, pixelRatio: number, asDrawn: AsDrawn): LooseStyle {
  const { fontSize, lineHeight, includeFontPadding } = style;
  if (includeFontPadding !== false || typeof lineHeight !== 'number') return style;
  const padding = style.paddingTop ?? style.paddingVertical ?? style.padding ?? 0;
  const margin = style.marginTop ?? style.marginVertical ?? style.margin ?? 0;
  if (typeof padding !== 'number' || typeof margin !== 'number') return style;
  const letters = asDrawn(fontSize as number);
  const aboveBaseline = (asDrawn(lineHeight) + ASCENT_SURPLUS_EM * letters) / 2;
  const shortfall = MARK_INK_ASCENT_EM * letters - aboveBaseline - padding;
  if (shortfall <= 0) return style;
  const room = snapUpToPixels(Math.ceil(shortfall), pixelRatio);
  return { ...style, paddingTop: padding + room, marginTop: margin - room };
}

/** A map of named styles for the letters as this phone draws them. */
export function fitToLetters<T extends object>(styles: T): T {
  const pixelRatio = PixelRatio.get();
  const fitted = Object.entries(scaleFontSizes(styles, 'android', pixelRatio, enlargedText)).map(
    ([name, style]) => [
      name,
      isStyle(style) ? withMarkRoom(style, pixelRatio, enlargedText) : style,
    ],
  );
  return Object.fromEntries(fitted);
}
