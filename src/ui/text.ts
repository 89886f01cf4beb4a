import { isAr, textStart } from '@/core/words';
import type { Palette } from './palettes';
import { typeface } from './tokens';

type Face = keyof typeof typeface;
type Shade = keyof Palette['neutral'];

const role = (face: Face, size: number, line: number, shade: Shade) => (c: Palette) => ({
  ...typeface[face](size, line),
  color: c.neutral[shade],
  textAlign: textStart,
});

/**
 * The app's roles of text. A style takes a role whole and adds what is its own, never another size:
 * `name: { ...text.item(c), flex: 1 }`.
 *
 * The line heights leave room for the deepest Arabic tails, and keep a title's hidden third line out
 * of sight. A colour behind a text belongs to a view around it: on the text it would cut the tails.
 */
export const text = {
  /** The first words of a full page: "Welcome back", what came of a payment. */
  display: role('semiBold', 24, 41, 900),
  /** What a page, a sheet or an empty list is about: a service, a person, the total to pay. */
  title: role('semiBold', 18, 31, 900),
  /** The head of a header bar, a section or a card; a price that stands out. */
  heading: role('semiBold', 16, 28, 900),
  /** What a row or card is called, and what can be chosen. */
  item: role('medium', 15, 26, 900),
  /** Names a field or a group of rows; a strong word beside a body text. */
  label: role('semiBold', 14, 24, 700),
  /** Sentences to read, also those that are cut after a few lines. */
  body: role('regular', 14, 25, 700),
  /** What adds to a field or an item: a hint, a username, a fact. */
  note: role('regular', 13, 21, 600),
  /** The smallest: dates, counts, facts at the foot of a card. */
  caption: role('regular', 12, 19, 600),
};

/** For words that only stand aside. Arabic letters know no slant. */
export const slanted = isAr ? {} : ({ fontStyle: 'italic' } as const);
