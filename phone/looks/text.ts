// What is written in a text view, word by word, as Android measures it. All lengths are device pixels.
import bidiFactory from 'bidi-js';
import type { NativeColor } from '../tree';
import { type Font, faceFor, fontOf, type Glyph, shape } from './fonts';

/** A stretch of a text with looks of its own. */
export interface Fragment {
  text: string;
  family: string;
  size: number;
  lineHeight?: number;
  /** A part of the letters' size. */
  letterSpacing: number;
  slanted: boolean;
  underline: boolean;
  strike: boolean;
  color?: NativeColor;
  background?: NativeColor;
}

/** Letters that are shaped together. */
export interface Word {
  start: number;
  end: number;
  fragment: Fragment;
  font: Font;
  /** Even: from left to right. */
  level: number;
  glyphs: Glyph[];
}

/** The text between two line ends of its own. */
export interface Paragraph {
  start: number;
  end: number;
  rtl: boolean;
  levels: Uint8Array;
}

export interface PreparedText {
  text: string;
  fragments: Fragment[];
  /** The fragment of each letter. */
  owner: Uint16Array;
  advances: Float64Array;
  paragraphs: Paragraph[];
  words: Word[];
  /** The first and last line have room for the tallest letters of their face. */
  fontPadding: boolean;
}

const bidi = bidiFactory();

/** The direction of the first strong letter; `fallback` where there is none. */
export function firstStrongIsRtl(text: string, fallback: boolean): boolean {
  let isolates = 0;
  for (const char of text) {
    if (char >= '\u2066' && char <= '\u2068') isolates++;
    else if (char === '\u2069') isolates = Math.max(0, isolates - 1);
    else if (isolates === 0) {
      const type = bidi.getBidiCharTypeName(char);
      if (type === 'L') return false;
      if (type === 'R' || type === 'AL') return true;
    }
  }
  return fallback;
}

/** Splits a text into words that are shaped alone, and measures each letter. */
export function prepareText(
  fragments: Fragment[],
  { rtl, fontPadding }: { rtl: boolean; fontPadding: boolean },
): PreparedText {
  const text = fragments.map((fragment) => fragment.text).join('');
  const owner = new Uint16Array(text.length);
  let at = 0;
  fragments.forEach((fragment, index) => {
    owner.fill(index, at, at + fragment.text.length);
    at += fragment.text.length;
  });

  const paragraphs: Paragraph[] = [];
  for (let start = 0; ; ) {
    const newline = text.indexOf('\n', start);
    const end = newline < 0 ? text.length : newline + 1;
    const own = text.slice(start, end);
    const ownRtl = firstStrongIsRtl(own, rtl);
    const { levels } = bidi.getEmbeddingLevels(own, ownRtl ? 'rtl' : 'ltr');
    paragraphs.push({ start, end, rtl: ownRtl, levels });
    if (newline < 0) break;
    start = end;
  }
  const words = paragraphs.flatMap((paragraph) => wordsOf(text, paragraph, fragments, owner));
  const advances = new Float64Array(text.length);
  for (const word of words) measure(word, advances);
  return { text, fragments, owner, advances, paragraphs, words, fontPadding };
}

const isBlank = (char: string) =>
  char === ' ' || char === '\u00a0' || char === '\t' || char === '\u3000';

function wordsOf(
  text: string,
  { start, end, levels }: Paragraph,
  fragments: Fragment[],
  owner: Uint16Array,
): Word[] {
  const words: Word[] = [];
  let open: (Word & { blank: boolean }) | null = null;
  for (let i = start; i < end; ) {
    const char = String.fromCodePoint(text.codePointAt(i)!);
    const fragment = fragments[owner[i]!]!;
    const level = levels[i - start]!;
    const next = i + char.length;
    if (char === '\n') open = null;
    else {
      const font: Font = faceFor(char, fontOf(fragment.family), open?.font ?? null);
      const blank = isBlank(char);
      const goesOn =
        open &&
        !blank &&
        !open.blank &&
        open.fragment === fragment &&
        open.level === level &&
        open.font === font;
      if (open && goesOn) open.end = next;
      else {
        open = { start: i, end: next, fragment, font, level, blank, glyphs: [] };
        words.push(open);
      }
    }
    i = next;
  }
  for (const word of words) {
    word.glyphs = shape(word.font, text.slice(word.start, word.end), word.level % 2 === 1);
  }
  return words;
}

function measure({ start, fragment, font, glyphs }: Word, advances: Float64Array) {
  const scale = fragment.size / font.upem;
  const spacing = fragment.letterSpacing * fragment.size;
  let last = -1;
  for (const { cluster, advance } of glyphs) {
    const room = advance * scale + (cluster === last ? 0 : spacing);
    advances[start + cluster] = advances[start + cluster]! + room;
    last = cluster;
  }
}

/** The width that the text takes when no line is broken but by its own line ends. */
export const naturalWidth = (text: PreparedText) =>
  Math.max(0, ...text.paragraphs.map(({ start, end }) => widthBetween(text, start, end)));

export function widthBetween({ advances }: PreparedText, start: number, end: number): number {
  let width = 0;
  for (let i = start; i < end; i++) width += advances[i]!;
  return width;
}

/** Blanks at the end of a line don't count. */
export const isTrailing = (char: string | undefined) =>
  char === ' ' || char === '\n' || char === '\t' || char === '\u3000';

export function visibleEnd(text: string, start: number, end: number): number {
  let last = end;
  while (last > start && isTrailing(text[last - 1])) last--;
  return last;
}
