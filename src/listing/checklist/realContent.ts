import { visibleLength } from '@/ui/visibleLength';

const WEB_ADDRESS = /https?:\/\/|www\.|\.com|\.net|\.org/i;
/** A run of 25 letters, or a letter that stands four times in a row. */
const FILLER = /\p{L}{25}|(\p{L})\1{3}/u;

/** Quick to rule out, with each letter typed: nearly every word is none of these. */
const SUSPICIOUS = /.{25}|(.)\1{3}|[\uD800-\uDFFF]/;

const isFiller = (word: string) => {
  const letters = word.replaceAll('\u0640', '');
  return SUSPICIOUS.test(letters) && !WEB_ADDRESS.test(letters) && FILLER.test(letters);
};

/** The visible length of a text without words that only fill it up, such as "aaaaaaa". */
export function realContentLength(text: string | null | undefined): number {
  const words = (text ?? '').split(/\s+/).filter((word) => word && !isFiller(word));
  return visibleLength(words.join(' '));
}
