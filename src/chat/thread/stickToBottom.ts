import type { ScrollMetrics } from '@/device/scroll';

/** So near its end a list still counts as being there. */
export const STICK_TO_BOTTOM_THRESHOLD_PX = 80;

export function isNearBottom(
  { offsetY, viewportHeight, contentHeight }: ScrollMetrics,
  threshold = STICK_TO_BOTTOM_THRESHOLD_PX,
): boolean {
  return contentHeight - (offsetY + viewportHeight) <= threshold;
}

export type StickToBottom = ReturnType<typeof createStickToBottom>;

/**
 * Whether a conversation goes along with its newest message. Only the person's own scrolling decides
 * that, never a move that the app or new rows make.
 */
export function createStickToBottom() {
  let following = true;
  let userScrolling = false;
  return {
    shouldFollow: () => following,
    follow() {
      following = true;
    },
    release() {
      following = false;
    },
    beginUserScroll() {
      userScrolling = true;
    },
    onScroll(metrics: ScrollMetrics) {
      if (userScrolling) following = isNearBottom(metrics);
    },
    endUserScroll(metrics: ScrollMetrics) {
      if (userScrolling) following = isNearBottom(metrics);
      userScrolling = false;
    },
  };
}
