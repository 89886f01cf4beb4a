import { PixelRatio, Platform } from 'react-native';
import { enlargedText } from '@/device/fontScale';
import { fitToLetters, scaleFontSizes, withMarkRoom } from './fontScaling';

const RATIO = 3;
const face = { fontFamily: 'ReadexPro-Regular' };
const scaled = (style: object) => scaleFontSizes({ style }, 'android', RATIO).style;

test('body sizes grow by a point, headings keep theirs', () => {
  expect(scaled({ fontSize: 16, lineHeight: 22 })).toEqual({ fontSize: 17, lineHeight: 23 });
  expect(scaled({ fontSize: 17, lineHeight: 22 })).toEqual({ fontSize: 17, lineHeight: 22 });
  expect(scaled({ color: 'red' })).toEqual({ color: 'red' });
});

test('a text without a line height gets room above and below, in whole device pixels', () => {
  expect(scaled({ ...face, fontSize: 14 })).toEqual({
    ...face,
    fontSize: 15,
    includeFontPadding: false,
    paddingTop: 7 / 3,
    paddingBottom: 4,
  });
});

test.each([
  ['no paddings', {}, { paddingBottom: 4, marginBottom: -4 }],
  ['a margin below', { margin: 10 }, { paddingBottom: 4, marginBottom: 6 }],
  [
    'paddings',
    { paddingVertical: 2.1 },
    { paddingTop: 7 / 3, paddingBottom: 13 / 3, marginBottom: -2.23 },
  ],
  ['room enough', { paddingBottom: 8 }, {}],
])('deep letters take their room out of the margin: %s', (_case, given, added) => {
  expect(scaled({ ...face, fontSize: 14, lineHeight: 18, ...given })).toEqual({
    ...face,
    fontSize: 15,
    lineHeight: 19,
    includeFontPadding: false,
    ...given,
    ...added,
  });
});

test.each([
  { backgroundColor: 'red' },
  { height: 20 },
  { borderBottomWidth: 1 },
  { position: 'absolute' },
  { padding: '5%' },
  { fontFamily: 'monospace' },
])('a text with %j keeps its box', (frame) => {
  const style = { ...face, fontSize: 18, lineHeight: 20, ...frame };
  expect(scaled(style)).toEqual(style);
});

test.each([
  [1.3, 33, 19.5, 33.8],
  [1.3, 34, 19.5, 27.6],
  [2, 34, 27, 36.67],
  [0.85, 34, 12.75, 22.1],
])('with letters at %d, Android %d draws 15 as %d and 26 as %d', (scale, level, small, large) => {
  expect(enlargedText(15, scale, level)).toBeCloseTo(small, 1);
  expect(enlargedText(26, scale, level)).toBeCloseTo(large, 1);
});

test.each([33, 34])('marks and tails have room in letters of any size, Android %d', (level) => {
  for (const scale of [1, 1.15, 1.3, 1.5, 1.8, 2]) {
    const asDrawn = (size: number) => enlargedText(size, scale, level);
    const { style } = scaleFontSizes(
      { style: { ...face, fontSize: 15, lineHeight: 26 } },
      'android',
      RATIO,
      asDrawn,
    );
    const { paddingTop = 0, paddingBottom = 0 } = withMarkRoom(style, RATIO, asDrawn) as {
      paddingTop?: number;
      paddingBottom?: number;
    };
    const [letters, line] = [asDrawn(16), asDrawn(style.lineHeight)];
    const baseline = paddingTop + (line + 0.62 * letters) / 2;
    // "أُ" above it, and below it the tail of a "ر".
    expect(baseline).toBeGreaterThanOrEqual(1.31 * letters);
    expect(paddingTop + line + paddingBottom - baseline).toBeGreaterThanOrEqual(0.54 * letters);
  }
});

test.each([
  [33, 12, 19],
  [35, 12, 19],
  [35, 15, 26],
  [35, 24, 41],
])(
  'on Android %d letters of %d keep their lines apart at any size',
  (level, fontSize, lineHeight) => {
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(level);
    const setting = jest.spyOn(PixelRatio, 'getFontScale');
    const shares = [1, 1.15, 1.3, 1.6, 2].map((scale) => {
      setting.mockReturnValue(scale);
      const { style } = fitToLetters({ style: { ...face, fontSize, lineHeight } });
      return enlargedText(style.lineHeight) / enlargedText(style.fontSize);
    });
    for (const share of shares) expect(share).toBeCloseTo(shares[0]!, 1);
    jest.restoreAllMocks();
  },
);
