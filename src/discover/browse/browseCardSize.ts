import { enlargedText } from '@/device/fontScale';
import { PAGE_SIDE, spacing } from '@/ui/tokens';

/** Room between the cards and the screen's edges. */
export const LIST_MARGIN = PAGE_SIDE;
export const CARD_GAP = spacing[4];
export const CARD_PADDING = spacing[3];

/** What a card says: the size of its letters, and the height of the lines. */
const TEXTS = [
  { letters: 16, height: 2 * 27 },
  { letters: 13, height: 20 },
  { letters: 17, height: 29 },
];

const COVER_SHAPE = 4 / 3;
/** The share of the window's height that a picture takes at most. */
const MOST_OF_WINDOW = 0.3;
/** What stands above the list and below it. */
const AROUND_LIST = 288;
const SUBCATEGORIES = 58;
/** However large the letters are, a picture shows what it is. */
const FLATTEST_COVER = 3;

/**
 * Every card of the list is equally high, so that the list knows where each one lies before any is
 * drawn: it opens far down at once and never jumps. On a small phone the picture leaves room for the
 * first card's price.
 */
export function browseCardSize(page: { width: number; height: number }, inCategory: boolean) {
  const width = Math.round(page.width - 2 * LIST_MARGIN);
  const lines = TEXTS.map(({ letters, height }) => height * (enlargedText(letters) / letters));
  const texts = Math.ceil(
    lines.reduce((sum, height) => sum + height, 2 * CARD_PADDING + spacing[3]),
  );
  const room = page.height - AROUND_LIST - (inCategory ? SUBCATEGORIES : 0) - texts;
  const picture = Math.round(
    Math.max(
      width / FLATTEST_COVER,
      Math.min(width / COVER_SHAPE, page.height * MOST_OF_WINDOW, room),
    ),
  );
  return { width, texts, coverShape: width / picture, height: picture + texts };
}

export type BrowseCardSize = ReturnType<typeof browseCardSize>;
