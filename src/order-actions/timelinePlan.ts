import { estimatedTextWidth } from '@/ui/estimatedTextWidth';

export const MIN_INLINE_LABEL_SCALE = 1;

/** What a label leaves free of its column, both sides together. */
const LABEL_INSET = 4;
const MOST_WORDS = 2;

type LabelPlace = { row: 0 | 1; lines: 1 | 2; slotWidth: number; minScale: number };
export type TimelinePlan = { layout: 'inline' | 'staggered'; steps: LabelPlace[] };

export function stepLabelLines(label: string): 1 | 2 {
  return /\s/.test(label.trim()) ? 2 : 1;
}

function fitsColumn(label: string, slotWidth: number, fontSize: number): boolean {
  const words = label.trim().split(/\s+/);
  return (
    words.length <= MOST_WORDS &&
    words.every((word) => estimatedTextWidth(word, fontSize) <= slotWidth - LABEL_INSET)
  );
}

/** One row of labels where all have room below their steps, else two rows that take turns. */
export function timelinePlan(
  width: number,
  labels: readonly string[],
  fontSize: number,
): TimelinePlan {
  const slotWidth = width / Math.max(1, labels.length);
  if (labels.every((label) => fitsColumn(label, slotWidth, fontSize))) {
    return {
      layout: 'inline',
      steps: labels.map((label) => ({
        row: 0,
        lines: stepLabelLines(label),
        slotWidth,
        minScale: MIN_INLINE_LABEL_SCALE,
      })),
    };
  }
  return {
    layout: 'staggered',
    steps: labels.map((_label, position) => {
      const isEnd = position === 0 || position === labels.length - 1;
      return {
        row: position % 2 === 0 ? 0 : 1,
        lines: 1,
        slotWidth: slotWidth * (isEnd ? 1.5 : 2),
        minScale: 1,
      };
    }),
  };
}
