export const TITLE_MIN_CHARS = 10;
export const TITLE_MAX_CHARS = 100;

// ---- Whether two titles are one ----

const ARABIC_MARKS = /[\u0640\u064B-\u065F\u0670]/g;
/** Letters that are written one for the other, and digits: what stands for each of them. */
const FOLDED = new Map([
  ...[...'أإآٱ'].map((alef) => [alef, 'ا'] as const),
  ...[...'ةھە'].map((heh) => [heh, 'ه'] as const),
  ...[...'ىئی'].map((yeh) => [yeh, 'ي'] as const),
  ['ؤ', 'و'],
  ['ک', 'ك'],
  ...[...'٠١٢٣٤٥٦٧٨٩'].map((digit, value) => [digit, String(value)] as const),
  ...[...'۰۱۲۳۴۵۶۷۸۹'].map((digit, value) => [digit, String(value)] as const),
]);
const BETWEEN_WORDS = /[^\p{L}\p{N}_]+/gu;

/** What two spellings of the same title have in common; empty for a title without words. */
export function foldTitle(title: string | null | undefined): string {
  return [...(title ?? '').toLowerCase().replace(ARABIC_MARKS, '')]
    .map((character) => FOLDED.get(character) ?? character)
    .join('')
    .replace(BETWEEN_WORDS, ' ')
    .trim();
}

// ---- The hint below the field, copied into it ----

const HINT = /start\s+with\s+what\s+the\s+buyer\s+gets|ابدأ\s+بما\s+سيحصل\s+عليه\s+المشتري/i;
const BEFORE_HINT = /[\s\-–—:،,؛;.|*«»"'“”]+$/;

/** The title without a copied hint and what follows it. */
export function stripFormHint(title: string): string {
  const trimmed = title.trim();
  const start = trimmed.search(HINT);
  return start < 0 ? trimmed : trimmed.slice(0, start).replace(BEFORE_HINT, '');
}
