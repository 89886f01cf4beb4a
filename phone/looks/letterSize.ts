// How the system's setting for larger letters enlarges a text.

/** Sizes in "sp" for which Android 14 and later keep a table; between them it reckons. */
const FROM = [8, 10, 12, 14, 18, 20, 24, 30, 100];
/** Small letters grow more than large ones. */
const CURVES: [fontScale: number, to: number[]][] = [
  [1.15, [9.2, 11.5, 13.8, 16.4, 19.8, 21.8, 25.2, 30, 100]],
  [1.3, [10.4, 13, 15.6, 18.8, 21.6, 23.6, 26.4, 30, 100]],
  [1.5, [12, 15, 18, 22, 24, 26, 28, 30, 100]],
  [1.8, [14.4, 18, 21.6, 24.4, 27.6, 30.8, 32.8, 34.8, 100]],
  [2, [16, 20, 24, 26, 30, 34, 36, 38, 100]],
];
const FIRST_WITH_CURVES = 34;

function between(value: number, from: number, to: number, start: number, end: number): number {
  return to === from ? start : start + ((value - from) / (to - from)) * (end - start);
}

function onCurve(size: number, curve: number[]): number {
  if (size <= FROM[0]!) return (size * curve[0]!) / FROM[0]!;
  const i = FROM.findIndex((from) => size <= from);
  if (i < 0) return size;
  return between(size, FROM[i - 1]!, FROM[i]!, curve[i - 1]!, curve[i]!);
}

/** Points on the screen for a size of text or the height of a line. */
export function scaledText(size: number, fontScale: number, apiLevel: number): number {
  const i = CURVES.findIndex(([scale]) => fontScale <= scale);
  if (apiLevel < FIRST_WITH_CURVES || fontScale < CURVES[0]![0] || i < 0) return size * fontScale;
  const [upperScale, upper] = CURVES[i]!;
  const [lowerScale, lower] = CURVES[Math.max(0, i - 1)]!;
  return between(fontScale, lowerScale, upperScale, onCurve(size, lower), onCurve(size, upper));
}
