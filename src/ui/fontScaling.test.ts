import { scaleFontSizes } from './fontScaling';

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
