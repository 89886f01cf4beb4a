import type { ScrollMetrics } from '@/device/scroll';

/** So near its end a list still counts as being there. */
export const STICK_TO_BOTTOM_THRESHOLD_PX = 80;

export function isNearBottom(
  { offsetY, viewportHeight, contentHeight }: ScrollMetrics,
  threshold = STICK_TO_BOTTOM_THRESHOLD_PX,
): boolean {
  return contentHeight - (offsetY + viewportHeight) <= threshold;
}

/** What is pressed open has grown by then, also on a slow phone. */
const UNFOLDING_MS = 1000;

export type StickToBottom = ReturnType<typeof createStickToBottom>;

/**
 * Whether a conversation goes along with its newest message. Only the person's own scrolling decides
 * that, never a move that the app or new rows make.
 */
export function createStickToBottom() {
  let following = true;
  let userScrolling = false;
  /** From the person's coming until the first answer, or until they do something. */
  let isComing = true;
  let unfoldedAt = Number.NEGATIVE_INFINITY;
  // Without its sign: the phone's clock may have been set back since.
  const isUnfolding = () => Math.abs(Date.now() - unfoldedAt) < UNFOLDING_MS;
  return {
    shouldFollow: () => following && !isUnfolding(),
    follow() {
      following = true;
      unfoldedAt = Number.NEGATIVE_INFINITY;
    },
    comeBack() {
      isComing = true;
    },
    /** What came while another screen was looked at is what the person comes for. */
    hearAnswer(isNews: boolean) {
      if (isComing && isNews) following = true;
      isComing = false;
    },
    release() {
      isComing = false;
      following = false;
    },
    /** The person opens a text in its place: they read on there, and may have left the end by that. */
    unfold() {
      isComing = false;
      unfoldedAt = Date.now();
    },
    beginUserScroll() {
      isComing = false;
      userScrolling = true;
    },
    onScroll(metrics: ScrollMetrics) {
      if (userScrolling || isUnfolding()) following = isNearBottom(metrics);
    },
    endUserScroll(metrics: ScrollMetrics) {
      if (userScrolling) following = isNearBottom(metrics);
      userScrolling = false;
    },
  };
}
