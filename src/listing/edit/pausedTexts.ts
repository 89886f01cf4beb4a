/** The last sentence says that buyers go on seeing the listing: not true of a paused one. */
export const withoutLastSentence = (text: string): string =>
  text.slice(0, text.lastIndexOf('. ') + 1);
