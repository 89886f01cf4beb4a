// Arabic stretch and vowel marks, zero-width and direction marks: decoration, not content.
const INVISIBLE = /[\u0640\u064B-\u065F\u0670\u200B-\u200F\uFEFF]/g;

/** The length that minimum-length rules count: no decoration, every run of white space as one. */
export function visibleLength(text: string | null | undefined): number {
  return (text ?? '').replace(INVISIBLE, '').trim().replace(/\s+/g, ' ').length;
}
