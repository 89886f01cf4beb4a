// Where the lines of a text end and how high they are, as Android's `StaticLayout` decides it: "high
// quality" breaks, which even out the lines, and an ellipsis in the last one.
import { LineBreaker } from 'linebreak';
import { faceFor, fontOf, shape } from './fonts';
import { inkOfRuns, placeGlyphs } from './glyphs';
import {
  type Fragment,
  isTrailing,
  type Paragraph,
  type PreparedText,
  visibleEnd,
  widthBetween,
} from './text';

/** What is left out of a line for the sake of "…". */
export interface Ellipsis {
  from: number;
  to: number;
}

export interface Line {
  start: number;
  end: number;
  paragraph: Paragraph;
  ellipsis?: Ellipsis;
  top: number;
  baseline: number;
  bottom: number;
  width: number;
}

export interface BrokenText {
  lines: Line[];
  height: number;
}

export interface BreakOptions {
  /** 0: as many as it takes. */
  maxLines?: number;
  ellipsize?: 'tail' | 'middle' | null;
  /** A line is as wide as what is drawn, not as the room that its letters take. */
  byInk?: boolean;
}

/** A place where a line may end, with the width up to it: all, and without the last blanks. */
interface Candidate {
  offset: number;
  before: number;
  after: number;
  penalty: number;
}

/** Sums of advances are no whole numbers: a text fits into the width that it asked for. */
const ROUNDING = 1e-3;
const WITHIN_WORD = 1e10;
const TOO_WIDE = 1e12;

/** A text's candidates don't depend on the width that it gets. */
const known = new WeakMap<Paragraph, Candidate[]>();

function candidatesOf(text: PreparedText, paragraph: Paragraph): Candidate[] {
  const before = known.get(paragraph);
  if (before) return before;
  const own = text.text.slice(paragraph.start, paragraph.end);
  const breaker = new LineBreaker(own);
  const candidates: Candidate[] = [{ offset: 0, before: 0, after: 0, penalty: 0 }];
  let sum = 0;
  let visible = 0;
  let at = 0;
  for (let next = breaker.nextBreak(); next; next = breaker.nextBreak()) {
    for (; at < next.position; at++) {
      sum += text.advances[paragraph.start + at]!;
      if (!isTrailing(own[at])) visible = sum;
    }
    candidates.push({ offset: at, before: sum, after: visible, penalty: 0 });
  }
  known.set(paragraph, candidates);
  return candidates;
}

/** Adds breaks between the letters of words that are wider than a line. */
function withBrokenWords(
  { advances }: PreparedText,
  { start }: Paragraph,
  candidates: Candidate[],
  width: number,
): Candidate[] {
  return candidates.flatMap((to, i) => {
    const from = candidates[i - 1];
    if (!from || to.after - from.before <= width) return to;
    const all: Candidate[] = [];
    let sum = from.before;
    for (let offset = from.offset; offset < to.offset; offset++) {
      const advance = advances[start + offset]!;
      if (offset > from.offset && advance > 0) {
        all.push({ offset, before: sum, after: sum, penalty: WITHIN_WORD });
      }
      sum += advance;
    }
    return [...all, to];
  });
}

/** The least sum of squared gaps, the last line left out; gives the offsets where lines end. */
function evenBreaks(
  candidates: Candidate[],
  width: number,
  size: number,
  inkBetween: ((from: number, to: number) => number) | null,
): number[] {
  const linePenalty = size * width;
  const best = [{ score: 0, previous: 0 }];
  let active = 0;
  for (let i = 1; i < candidates.length; i++) {
    const to = candidates[i]!;
    const atEnd = i === candidates.length - 1;
    let least = Number.POSITIVE_INFINITY;
    let previous = 0;
    let hope = 0;
    for (let j = active; j < i; j++) {
      const from = candidates[j]!;
      const { score } = best[j]!;
      if (score + hope >= least) continue;
      let gap = from.before - (to.after - width);
      // Only letters near the edge can reach out of their line.
      if (inkBetween && gap >= 0 && gap < size) {
        gap = Math.min(gap, width - inkBetween(from.offset, to.offset));
      }
      let cost = 0;
      if (gap < 0) {
        cost = TOO_WIDE;
        active = j + 1;
      } else {
        if (!atEnd) cost = gap * gap;
        hope = cost;
      }
      const extra = atEnd && gap >= 0 ? 4 * from.penalty : 0;
      if (score + cost + extra <= least) {
        least = score + cost + extra;
        previous = j;
      }
    }
    best.push({ score: least + to.penalty + linePenalty, previous });
  }
  const ends: number[] = [];
  for (let i = candidates.length - 1; i > 0; i = best[i]!.previous)
    ends.push(candidates[i]!.offset);
  return ends.reverse();
}

type Span = Pick<Line, 'start' | 'end' | 'paragraph'> & Partial<Line>;

/** Breaks a text into lines no wider than `width`. */
export function breakText(
  text: PreparedText,
  width: number,
  { maxLines = 0, ellipsize = null, byInk = false }: BreakOptions = {},
): BrokenText {
  const largest = Math.max(1, ...text.fragments.map((fragment) => fragment.size));
  const room = width + ROUNDING;
  let spans: Span[] = [];
  let cut = false;
  for (const paragraph of text.paragraphs) {
    if (ellipsize && maxLines && spans.length >= maxLines) {
      cut = true;
      break;
    }
    const { start } = paragraph;
    const inkBetween = (from: number, to: number) => {
      const ink = inkOfRuns(
        placeGlyphs(text, [{ start: start + from, end: start + to, paragraph }]),
      );
      return ink ? ink.right - ink.left : 0;
    };
    const candidates = withBrokenWords(text, paragraph, candidatesOf(text, paragraph), room);
    const ends = evenBreaks(candidates, room, largest, byInk ? inkBetween : null);
    if (!ends.length) spans.push({ start, end: paragraph.end, paragraph });
    ends.forEach((end, i) => {
      spans.push({ start: start + (ends[i - 1] ?? 0), end: start + end, paragraph });
    });
  }

  if (ellipsize && maxLines && (ellipsize === 'tail' || maxLines === 1)) {
    if (spans.length > maxLines) {
      spans = spans.slice(0, maxLines);
      cut = true;
    }
    const last = spans.at(-1);
    if (cut && last) {
      // The rest of its paragraph stands in the last line, and is cut there.
      spans[spans.length - 1] = cutSpan(
        text,
        { ...last, end: last.paragraph.end },
        width,
        ellipsize,
      );
    }
  }

  let height = 0;
  const lines = spans.map((span, index) => {
    const { above, below } = extentOf(text, span, index === 0, index === spans.length - 1);
    const top = height;
    height += above + below;
    return {
      ...span,
      top,
      baseline: top + above,
      bottom: height,
      width:
        span.width ?? widthBetween(text, span.start, visibleEnd(text.text, span.start, span.end)),
    };
  });
  return { lines, height };
}

function cutSpan(text: PreparedText, span: Span, width: number, mode: 'tail' | 'middle'): Span {
  const dots = widthOfDots(text.fragments[text.owner[span.start] ?? 0]!);
  const end = visibleEnd(text.text, span.start, span.end);
  const full = widthBetween(text, span.start, end);
  if (full <= width && span.end >= text.text.length) return span;
  const { advances } = text;
  let sum = dots;
  let left = span.start;
  let right = end;
  if (mode === 'middle') {
    while (left < right) {
      const fromLeft = left - span.start <= end - right;
      const advance = advances[fromLeft ? left : right - 1]!;
      if (sum + advance > width) break;
      sum += advance;
      if (fromLeft) left++;
      else right--;
    }
    return { ...span, ellipsis: { from: left, to: right }, width: sum };
  }
  while (left < end && sum + advances[left]! <= width) sum += advances[left++]!;
  if (left === end && end > span.start) sum -= advances[--left]!;
  return { ...span, ellipsis: { from: left, to: span.end }, width: sum };
}

function widthOfDots({ family, size }: Fragment): number {
  const font = faceFor('…', fontOf(family), null);
  return (shape(font, '…', false)[0]!.advance * size) / font.upem;
}

/** How far a line reaches above and below its baseline, in whole pixels. */
function extentOf(text: PreparedText, line: Span, first: boolean, last: boolean) {
  const { fragments, owner } = text;
  let above = 0;
  let below = 0;
  let top = 0;
  let bottom = 0;
  const within =
    line.start === line.end
      ? [owner[line.start - 1] ?? 0]
      : new Set(owner.subarray(line.start, line.end));
  for (const index of within) {
    const { family, size } = fragments[index]!;
    const font = fontOf(family);
    above = Math.max(above, Math.round(font.ascent * size));
    below = Math.max(below, Math.round(font.descent * size));
    top = Math.max(top, Math.ceil(font.top * size));
    bottom = Math.max(bottom, Math.ceil(font.bottom * size));
  }
  const end = line.ellipsis?.from ?? line.end;
  for (const { start, end: wordEnd, font, fragment } of text.words) {
    if (start >= end) break;
    // Letters from another face raise the line, too.
    if (wordEnd <= line.start || font === fontOf(fragment.family)) continue;
    above = Math.max(above, Math.round(font.ascent * fragment.size));
    below = Math.max(below, Math.round(font.descent * fragment.size));
  }
  // Each line takes the height of the last fragment of the text that names one.
  for (const { lineHeight } of fragments) {
    if (lineHeight === undefined) continue;
    const leading = lineHeight - (above + below);
    above += Math.ceil(leading / 2);
    below += Math.floor(leading / 2);
    if (line.start === 0) top = above;
    if (line.end === text.text.length) bottom = below;
  }
  return {
    above: text.fontPadding && first ? top : above,
    below: text.fontPadding && last ? bottom : below,
  };
}
