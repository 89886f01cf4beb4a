// The phone's faces and the app's own, and the glyphs that they give for a word.
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Font as Shaper } from 'harfbuzzjs';
import { fonts as appFonts } from '../../app.config';

export interface Glyph {
  id: number;
  /** The letter of the word that it stands for. */
  cluster: number;
  advance: number;
  x: number;
  y: number;
}

/** In font units from the glyph's origin, y upwards. */
export interface Ink {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** Heights are parts of the letters' size. */
export interface Font {
  name: string;
  shaper: Shaper;
  upem: number;
  letters: Set<number>;
  ascent: number;
  descent: number;
  top: number;
  bottom: number;
  shaped: Map<string, Glyph[]>;
  outlines: Map<number, string>;
  inks: Map<number, Ink | null>;
}

const ROOT = join(__dirname, '..', '..');

let hb: typeof import('harfbuzzjs');

/** The shaping engine waits for its WebAssembly while it is imported: only `import()` can do so. */
export async function loadShaper(): Promise<void> {
  hb ??= await import('harfbuzzjs');
}

const googleFont = (name: string, weight: string, file: string) =>
  join(dirname(require.resolve(`@expo-google-fonts/${name}/package.json`)), weight, `${file}.ttf`);

const fontFiles = new Map<string, string>([
  ['sans-serif', googleFont('roboto', '400Regular', 'Roboto_400Regular')],
  ['sans-serif-medium', googleFont('roboto', '500Medium', 'Roboto_500Medium')],
  ['sans-serif-bold', googleFont('roboto', '700Bold', 'Roboto_700Bold')],
  ['monospace', googleFont('roboto-mono', '400Regular', 'RobotoMono_400Regular')],
  ['naskh', googleFont('noto-naskh-arabic', '400Regular', 'NotoNaskhArabic_400Regular')],
  ['emoji', googleFont('noto-emoji', '400Regular', 'NotoEmoji_400Regular')],
  ...appFonts.map(({ family, path }) => [family, join(ROOT, path)] as const),
]);
/** Where the system looks for letters that a face lacks. */
const FALLBACKS = ['sans-serif', 'naskh', 'emoji'];

const loaded = new Map<string, Font>();

/** A family that nobody registered is drawn in the phone's own face. */
export function fontOf(family: string): Font {
  const known = loaded.get(family);
  if (known) return known;
  const file = fontFiles.get(family);
  const font = file ? readFont(family, file) : fontOf('sans-serif');
  loaded.set(family, font);
  return font;
}

function readFont(name: string, file: string): Font {
  const face = new hb.Face(new hb.Blob(readFileSync(file)));
  // A copy: the library's memory moves when it grows.
  const table = (tag: string) => new DataView(face.referenceTable(tag)!.slice().buffer);
  const [hhea, os2, head] = [table('hhea'), table('OS/2'), table('head')];
  const typographic = (os2.getUint16(62) >> 7) & 1;
  const metric = (own: number, wide: number) =>
    (typographic ? os2.getInt16(wide) : hhea.getInt16(own)) / face.upem;
  return {
    name,
    shaper: new hb.Font(face),
    upem: face.upem,
    letters: new Set(face.collectUnicodes()),
    ascent: metric(4, 68),
    descent: -metric(6, 70),
    top: head.getInt16(42) / face.upem,
    bottom: -head.getInt16(38) / face.upem,
    shaped: new Map(),
    outlines: new Map(),
    inks: new Map(),
  };
}

/** The outline of a glyph as an SVG path, in font units with y upwards. */
export function outlineOf(font: Font, glyph: number): string {
  let path = font.outlines.get(glyph);
  if (path === undefined) {
    path = font.shaper.glyphToPath(glyph);
    font.outlines.set(glyph, path);
  }
  return path;
}

/** What a glyph covers; null where it draws nothing. */
export function inkOf(font: Font, glyph: number): Ink | null {
  let ink = font.inks.get(glyph);
  if (ink === undefined) {
    const found = font.shaper.glyphExtents(glyph);
    ink = found?.width
      ? {
          left: found.xBearing,
          right: found.xBearing + found.width,
          top: found.yBearing,
          bottom: found.yBearing + found.height,
        }
      : null;
    font.inks.set(glyph, ink);
  }
  return ink;
}

const isInvisible = (code: number) =>
  (code >= 0x200b && code <= 0x200f) ||
  (code >= 0x202a && code <= 0x202e) ||
  (code >= 0x2060 && code <= 0x206f) ||
  (code >= 0xfe00 && code <= 0xfe0f) ||
  code === 0xfeff ||
  code === 0xad;

const isMark = (char: string) => /\p{M}/u.test(char);

/** The face that draws a letter: marks stay with the letter that they stand on. */
export function faceFor(char: string, wanted: Font, previous: Font | null): Font {
  const code = char.codePointAt(0)!;
  if (isInvisible(code) || (previous && isMark(char) && previous.letters.has(code))) {
    return previous ?? wanted;
  }
  if (wanted.letters.has(code)) return wanted;
  return FALLBACKS.map(fontOf).find((font) => font.letters.has(code)) ?? wanted;
}

const MOST_SHAPED = 20_000;

/** Glyphs of one word in one face, in font units and in the order of the screen. */
export function shape(font: Font, word: string, rtl: boolean): Glyph[] {
  const key = `${rtl ? 'r' : 'l'}${word}`;
  const known = font.shaped.get(key);
  if (known) return known;
  const buffer = new hb.Buffer();
  buffer.addText(word);
  buffer.guessSegmentProperties();
  buffer.setDirection(rtl ? hb.Direction.RTL : hb.Direction.LTR);
  hb.shape(font.shaper, buffer);
  const glyphs = buffer.getGlyphInfosAndPositions().map((glyph) => ({
    id: glyph.codepoint,
    cluster: glyph.cluster,
    advance: isInvisible(word.codePointAt(glyph.cluster) ?? 0) ? 0 : (glyph.xAdvance ?? 0),
    x: glyph.xOffset ?? 0,
    y: glyph.yOffset ?? 0,
  }));
  if (font.shaped.size > MOST_SHAPED) font.shaped.clear();
  font.shaped.set(key, glyphs);
  return glyphs;
}
