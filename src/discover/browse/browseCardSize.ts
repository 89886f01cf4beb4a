import { PAGE_SIDE, spacing } from '@/ui/tokens';

/** Room between the cards and the screen's edges. */
export const LIST_MARGIN = PAGE_SIDE;
export const CARD_GAP = spacing[4];
export const CARD_PADDING = spacing[3];

/** Line heights of a card's texts at the normal font size. */
export const CARD_LINES = { title: 27, seller: 20, footer: 29 };

const COVER_SHAPE = 4 / 3;
/** The share of the window's height that a picture takes at most. */
export const MOST_OF_WINDOW = 0.3;

/**
 * Every card of the list is equally high, so that the list knows where each one lies before any is
 * drawn: it opens far down at once and never jumps.
 */
export function browseCardSize(window: { width: number; height: number }, fontScale: number) {
  const width = Math.round(window.width - 2 * LIST_MARGIN);
  // On a wide window a picture as high as its width asks would leave nothing else in sight.
  const picture = Math.round(Math.min(width / COVER_SHAPE, window.height * MOST_OF_WINDOW));
  const texts = Math.ceil(
    (2 * CARD_LINES.title + CARD_LINES.seller + CARD_LINES.footer) * fontScale +
      2 * CARD_PADDING +
      spacing[3],
  );
  return { width, texts, coverShape: width / picture, height: picture + texts };
}
