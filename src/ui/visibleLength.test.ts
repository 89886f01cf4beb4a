import { visibleLength } from './visibleLength';

test.each<[string, string | undefined, number]>([
  ['absent text', undefined, 0],
  ['only decoration and blanks', 'ـ\u064B \u200B\u200F \uFEFF', 0],
  ['a vowel mark, runs of blanks and outer blanks', '  مرحباً   بالعالم ', 13],
  ['words between blank lines', 'one\n\n\n\ttwo', 7],
  ['a no-break space between words', 'a\u00A0b', 3],
  ['a zero-width space inside a word', 'a\u200Bb', 2],
  ['an emoji', '🎨', 2],
])('%s', (_what, text, length) => {
  expect(visibleLength(text)).toBe(length);
});
