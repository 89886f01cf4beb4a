/** Widths of characters, in units of the font's size. */
const SPACE = 0.28;
const ARABIC_LETTER = 0.5;
const OTHER = 0.6;
const RESERVE = 1.05;

/** Vowel marks, and marks of direction. */
const WITHOUT_WIDTH = /[\u064B-\u065F\u0670\u200E\u200F\u2060\u2066-\u2069]/g;
const IS_ARABIC_LETTER = /[\u0620-\u064A\u066E-\u06D3]/;

/** Near enough to plan with, before anything is drawn. */
export function estimatedTextWidth(text: string, fontSize: number): number {
  const units = [...text.replace(WITHOUT_WIDTH, '')].reduce((sum, character) => {
    if (character === ' ') return sum + SPACE;
    return sum + (IS_ARABIC_LETTER.test(character) ? ARABIC_LETTER : OTHER);
  }, 0);
  return units * RESERVE * fontSize;
}
