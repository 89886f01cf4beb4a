// Where each glyph of a text stands.
import { type Font, faceFor, fontOf, type Glyph, type Ink, inkOf, shape } from './fonts';
import type { Line } from './lines';
import { type Fragment, type PreparedText, visibleEnd, type Word } from './text';

interface Piece {
  fragment: Fragment;
  font: Font;
  level: number;
  width: number;
  glyphs: { id: number; x: number; y: number }[];
}

/** Glyphs from one face in one line; `y` is the baseline. */
export interface Run extends Piece {
  x: number;
  y: number;
}

export type Side = 'left' | 'right' | 'center';

type DrawnLine = Pick<Line, 'start' | 'end' | 'paragraph' | 'ellipsis'> & { baseline?: number };

/** The glyphs of some lines on one side of a box of this width. */
export function placeGlyphs(
  text: PreparedText,
  lines: DrawnLine[],
  width = 0,
  side: Side = 'left',
): Run[] {
  return lines.flatMap((line) => {
    const pieces = inScreenOrder(piecesOf(text, line));
    const total = pieces.reduce((sum, piece) => sum + piece.width, 0);
    let x = { left: 0, center: (width - total) / 2, right: width - total }[side];
    return pieces.map((piece) => {
      const run = { ...piece, x, y: line.baseline ?? 0 };
      x += piece.width;
      return run;
    });
  });
}

/** Even levels run to the right; higher levels are turned around within lower ones. */
function inScreenOrder(pieces: Piece[]): Piece[] {
  const highest = Math.max(0, ...pieces.map((piece) => piece.level));
  for (let level = highest; level > 0; level--) {
    for (let i = 0; i < pieces.length; i++) {
      let end = i;
      while (end < pieces.length && pieces[end]!.level >= level) end++;
      if (end > i) pieces.splice(i, end - i, ...pieces.slice(i, end).reverse());
      i = end;
    }
  }
  return pieces;
}

function piecesOf(text: PreparedText, line: DrawnLine): Piece[] {
  const { ellipsis, paragraph } = line;
  const end = ellipsis ? line.end : visibleEnd(text.text, line.start, line.end);
  const pieces: Piece[] = [];
  const add = ({ start, end, fragment, font, level, glyphs }: Word, from: number, to: number) => {
    if (from >= to) return;
    const whole = from === start && to === end;
    const shown = whole ? glyphs : shape(font, text.text.slice(from, to), level % 2 === 1);
    pieces.push(drawnWord(shown, fragment, font, level));
  };
  const addDots = (at: number) => {
    const index = Math.min(at, text.text.length - 1);
    const fragment = text.fragments[text.owner[index]!]!;
    const font = faceFor('…', fontOf(fragment.family), null);
    const level = paragraph.levels[index - paragraph.start] ?? (paragraph.rtl ? 1 : 0);
    pieces.push(drawnWord(shape(font, '…', false), fragment, font, level));
  };
  let dotted = !ellipsis;
  for (const word of text.words) {
    if (word.end <= line.start) continue;
    if (word.start >= end) break;
    const from = Math.max(word.start, line.start);
    const to = Math.min(word.end, end);
    if (!ellipsis) {
      add(word, from, to);
      continue;
    }
    add(word, from, Math.min(to, ellipsis.from));
    if (!dotted && to > ellipsis.from) {
      addDots(ellipsis.from);
      dotted = true;
    }
    add(word, Math.max(from, ellipsis.to), to);
  }
  if (ellipsis && !dotted) addDots(ellipsis.from);
  return pieces;
}

function drawnWord(shaped: Glyph[], fragment: Fragment, font: Font, level: number): Piece {
  const scale = fragment.size / font.upem;
  const spacing = fragment.letterSpacing * fragment.size;
  let pen = 0;
  let last = -1;
  const glyphs = shaped.map(({ id, cluster, advance, x, y }) => {
    const placed = { id, x: pen + x * scale, y: -y * scale };
    pen += advance * scale + (cluster === last ? 0 : spacing);
    last = cluster;
    return placed;
  });
  return { fragment, font, level, width: pen, glyphs };
}

/** What some runs cover, in device pixels with y downwards; null where they draw nothing. */
export function inkOfRuns(runs: Run[]): Ink | null {
  const all = {
    left: Number.POSITIVE_INFINITY,
    right: Number.NEGATIVE_INFINITY,
    top: Number.POSITIVE_INFINITY,
    bottom: Number.NEGATIVE_INFINITY,
  };
  for (const { x, y, font, fragment, glyphs } of runs) {
    for (const glyph of glyphs) {
      const ink = inkOf(font, glyph.id);
      if (!ink) continue;
      const scale = fragment.size / font.upem;
      all.left = Math.min(all.left, x + glyph.x + ink.left * scale);
      all.right = Math.max(all.right, x + glyph.x + ink.right * scale);
      all.top = Math.min(all.top, y + glyph.y - ink.top * scale);
      all.bottom = Math.max(all.bottom, y + glyph.y - ink.bottom * scale);
    }
  }
  return all.left === Number.POSITIVE_INFINITY ? null : all;
}
