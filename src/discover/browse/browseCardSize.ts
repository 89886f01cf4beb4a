import { PAGE_SIDE, spacing } from '@/ui/tokens';

/** Room between the cards and the screen's edges. */
export const LIST_MARGIN = PAGE_SIDE;
export const CARD_GAP = spacing[4];
export const CARD_PADDING = spacing[3];

/** Line heights of a card's texts at the normal font size. */
export const CARD_LINES = { title: 27, seller: 20, footer: 29 };

/**
 * Every card of the list is equally high, so that the list knows where each one lies before any is
 * drawn: it opens far down at once and never jumps.
 */
export function browseCardSize(windowWidth: number, fontScale: number) {
  const width = Math.round(windowWidth - 2 * LIST_MARGIN);
  const texts = Math.ceil(
    (2 * CARD_LINES.title + CARD_LINES.seller + CARD_LINES.footer) * fontScale +
      2 * CARD_PADDING +
      spacing[3],
  );
  return { width, texts, height: Math.round((width * 3) / 4) + texts };
}
