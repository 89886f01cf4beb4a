import { formatCount, t } from '@/core/words';
import { mediaUrl, mediumUrl } from '@/ui/mediaUrls';

/** In points. */
const SWIPE_THRESHOLD = 40;
const DRAG_SLOP = 10;
/** How much farther a swipe goes sideways than up or down. */
const SWIPE_SLANT = 1.5;

const clampPage = (page: number, count: number) => Math.min(Math.max(page, 0), count - 1);

/** Where a page of a paged strip begins, counted from the physical left. */
export function offsetForPage(page: number, width: number, count: number, rtl: boolean): number {
  if (count <= 0 || width <= 0) return 0;
  const clamped = clampPage(page, count);
  return (rtl ? count - 1 - clamped : clamped) * width;
}

export function pageIndexFromOffset(
  offset: number,
  width: number,
  count: number,
  rtl: boolean,
): number {
  if (count <= 0 || width <= 0 || !Number.isFinite(offset)) return 0;
  const fromLeft = Math.round(offset / width);
  return clampPage(rtl ? count - 1 - fromLeft : fromLeft, count);
}

/** The step that a finished drag asks for: 1 for the next picture, -1 for the one before. */
export function swipeStep(
  dx: number,
  dy: number,
  rtl: boolean,
  threshold = SWIPE_THRESHOLD,
): 1 | -1 | null {
  const travel = Math.abs(dx);
  if (travel < threshold || travel < SWIPE_SLANT * Math.abs(dy)) return null;
  return dx < 0 !== rtl ? 1 : -1;
}

export function isHorizontalDrag(dx: number, dy: number): boolean {
  return Math.abs(dx) > DRAG_SLOP && Math.abs(dx) > Math.abs(dy);
}

/** The addresses of a picture that is drawn as wide as the screen, best first. */
export function gallerySources(path: string): string[] {
  const urls = [mediumUrl(path), mediaUrl(path)].filter((url) => url !== undefined);
  return [...new Set(urls)];
}

export function imageLabel(index: number, count: number): string {
  if (count <= 1) return t('صورة الخدمة', 'Service image');
  const [position, total] = [formatCount(index + 1), formatCount(count)];
  return t(`صورة ${position} من ${total}`, `Image ${position} of ${total}`);
}
