/**
 * How people's typing finds what others wrote: Arabic without its marks and with one form for each letter,
 * Latin without accents, any digits, and words whatever their article or plural ending.
 */
const ARABIC_FORMS: Readonly<Record<string, string>> = {
  أ: 'ا',
  إ: 'ا',
  آ: 'ا',
  ٱ: 'ا',
  ة: 'ه',
  ى: 'ي',
  ئ: 'ي',
  ی: 'ي',
  ؤ: 'و',
  ک: 'ك',
  ە: 'ه',
  ھ: 'ه',
};

export function foldText(text: string): string {
  return text
    .replace(/[أإآٱةىئیؤکەھ]/g, (letter) => ARABIC_FORMS[letter] ?? letter)
    .normalize('NFKD')
    .replace(/[\p{M}\u0640]/gu, '')
    .replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x0660))
    .replace(/[۰-۹]/g, (digit) => String(digit.charCodeAt(0) - 0x06f0))
    .toLowerCase()
    .replace(/[^\p{L}\p{N}+#]+/gu, ' ')
    .trim();
}

const SHORTEST_STEM = 3;

function stem(word: string): string {
  const bare = word.replace(/^(?:وال|بال|لل|ال)(?=.{3})/, '');
  const cut = bare.replace(/(?:ات|ies|s)$/, '');
  return cut.length >= SHORTEST_STEM ? cut : bare;
}

/** The words of a search, each as the part that must be found. */
export const searchWords = (query: string): string[] =>
  foldText(query).split(' ').filter(Boolean).map(stem);

/**
 * How well texts answer a search: each word counts by the first text that holds it, so the most telling text
 * goes first. 0 when any word is in none of them. The texts are folded already.
 */
export function matchScore(words: readonly string[], texts: readonly string[]): number {
  let score = 0;
  for (const word of words) {
    const found = texts.findIndex((text) => text.includes(word));
    if (found < 0) return 0;
    const startsWord = ` ${texts[found]}`.includes(` ${word}`);
    score += (texts.length - found) * 2 + (startsWord ? 1 : 0);
  }
  return score;
}
