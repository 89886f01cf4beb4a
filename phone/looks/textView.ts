// A text view: the looks of its words, the room that it asks for, and how it is drawn in its box
// (React Native's TextLayoutManager.kt and Android's TextView).
import { MeasureMode } from 'yoga-layout/load';
import appConfig from '../../app.config';
import type { NativeColor, TextLine, ViewNode, ViewProps } from '../tree';
import { placeGlyphs, type Run, type Side } from './glyphs';
import { scaledText } from './letterSize';
import { type BrokenText, breakText } from './lines';
import {
  type Fragment,
  firstStrongIsRtl,
  naturalWidth,
  type PreparedText,
  prepareText,
} from './text';

export interface Screen {
  width: number;
  height: number;
  /** Pixels of a point, as the app's `PixelRatio` says. */
  density: number;
  /** The system's setting for larger letters. */
  fontScale: number;
  rtl: boolean;
  apiLevel: number;
}

export interface Edges {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

interface Size {
  width: number;
  height: number;
}

export const isText = (viewName: string) =>
  viewName === 'RCTText' || viewName === 'RCTSelectableText';
export const isField = (viewName: string) => viewName === 'AndroidTextInput';

// ---- the looks of the words

interface Attributes {
  color?: NativeColor;
  fontFamily?: string;
  fontSize?: number;
  fontWeight?: string | number;
  fontStyle?: string;
  allowFontScaling?: boolean;
  maxFontSizeMultiplier?: number;
  letterSpacing?: number;
  lineHeight?: number;
  textTransform?: string;
  textDecorationLine?: string;
  backgroundColor?: NativeColor;
}

/** A nested text takes them over from the text around it. */
const INHERITED = [
  'color',
  'fontFamily',
  'fontSize',
  'fontWeight',
  'fontStyle',
  'allowFontScaling',
  'maxFontSizeMultiplier',
  'letterSpacing',
  'lineHeight',
  'textTransform',
  'textDecorationLine',
  'backgroundColor',
] satisfies (keyof Attributes)[];

function attributesOf(props: ViewProps, around: Attributes = {}): Attributes {
  const own = INHERITED.filter((name) => props[name] != null).map((name) => [name, props[name]]);
  return { ...around, ...Object.fromEntries(own) };
}

const TRANSFORMS: Record<string, (words: string) => string> = {
  uppercase: (words) => words.toUpperCase(),
  lowercase: (words) => words.toLowerCase(),
  capitalize: (words) => words.replace(/(^|\s)\S/g, (first) => first.toUpperCase()),
};

/** Guards against 44.000000001 becoming 45 pixels; the phone counts in single precision. */
const ceil = (pixels: number) => Math.ceil(Math.fround(pixels) - 1e-4);

function familyOf({ fontFamily, fontWeight = 400 }: Attributes): string {
  if (fontFamily) return fontFamily;
  const weight = fontWeight === 'bold' ? 700 : Number(fontWeight);
  if (weight >= 600) return 'sans-serif-bold';
  return weight === 500 ? 'sans-serif-medium' : 'sans-serif';
}

function fragmentOf(text: string, attributes: Attributes, screen: Screen): Fragment {
  const { density, fontScale, apiLevel } = screen;
  const { fontSize = 14, lineHeight, letterSpacing, allowFontScaling } = attributes;
  const limit = attributes.maxFontSizeMultiplier ?? 0;
  const scaled = (size: number) =>
    (allowFontScaling === false ? size : scaledText(size, fontScale, apiLevel)) * density;
  const most = limit >= 1 ? fontSize * density * limit : Number.POSITIVE_INFINITY;
  const size = ceil(Math.min(scaled(fontSize), most));
  const decoration = attributes.textDecorationLine ?? '';
  return {
    text: (TRANSFORMS[attributes.textTransform ?? ''] ?? String)(text),
    family: familyOf(attributes),
    size,
    // The limit of the letters' growth does not hold for the height of their lines.
    lineHeight: lineHeight === undefined ? undefined : ceil(scaled(lineHeight)),
    letterSpacing: letterSpacing ? scaled(letterSpacing) / size : 0,
    slanted: attributes.fontStyle === 'italic',
    color: attributes.color,
    background: attributes.backgroundColor,
    underline: decoration.includes('underline'),
    strike: decoration.includes('line-through'),
  };
}

/** The words below a text view, each stretch with its own looks. */
function fragmentsOf(node: ViewNode, attributes: Attributes, screen: Screen): Fragment[] {
  const fragments: Fragment[] = [];
  let words = '';
  const close = () => {
    if (words) fragments.push(fragmentOf(words, attributes, screen));
    words = '';
  };
  for (const child of node.children) {
    if (child.viewName === 'RCTRawText') words += child.props.text ?? '';
    else if (child.viewName === 'RCTVirtualText') {
      close();
      fragments.push(...fragmentsOf(child, attributesOf(child.props, attributes), screen));
    } else throw new Error(`${child.viewName} in a text: only texts can be laid out there so far`);
  }
  close();
  return fragments;
}

// ---- the room that it asks for

export interface TextView {
  text: PreparedText;
  maxLines: number;
  ellipsize: 'tail' | 'middle' | null;
  /** Takes smaller letters rather than more lines. */
  shrinks: boolean;
  /** A field for one line, which scrolls. */
  oneLine: boolean;
  screen: Screen;
  measured: Map<string, Size>;
}

export function textViewOf(node: ViewNode, screen: Screen): TextView {
  const { props } = node;
  const field = isField(node.viewName);
  // What lies behind the whole text is drawn by its view.
  const { backgroundColor: _, ...attributes } = attributesOf(props);
  let fragments = fragmentsOf(node, attributes, screen);
  if (field) {
    const written = props.text || fragments.map((fragment) => fragment.text).join('');
    fragments = [fragmentOf(written || (props.placeholder ?? ''), attributes, screen)];
  }
  if (!fragments.length) fragments = [fragmentOf('', attributes, screen)];
  const { ellipsizeMode = 'tail' } = props;
  return {
    text: prepareText(fragments, {
      // A field for phone numbers runs from the left in every layout.
      rtl: screen.rtl && props.keyboardType !== 'phone-pad',
      fontPadding: props.includeFontPadding !== false,
    }),
    maxLines: field ? 0 : (props.numberOfLines ?? 0),
    ellipsize: ellipsizeMode === 'tail' || ellipsizeMode === 'middle' ? ellipsizeMode : null,
    shrinks: !!props.adjustsFontSizeToFit,
    oneLine: field && !props.multiline,
    screen,
    measured: new Map(),
  };
}

const SMALLEST_LETTERS = 4;

/** The largest letters with which a text keeps to its lines; Android knows no `minimumFontScale`. */
function shrunkText({ text, maxLines, screen }: TextView, width: number): PreparedText {
  const { fragments, fontPadding } = text;
  const largest = Math.max(...fragments.map((fragment) => fragment.size));
  const smallest = Math.min(Math.trunc(SMALLEST_LETTERS * screen.density), largest);
  const withLetters = (size: number) => {
    if (size === largest) return text;
    const resized = fragments.map((fragment) => ({
      ...fragment,
      size: Math.max(smallest, Math.trunc((fragment.size * size) / largest)),
    }));
    return prepareText(resized, { rtl: screen.rtl, fontPadding });
  };
  let low = smallest;
  let high = largest;
  while (low < high) {
    const size = Math.ceil((low + high) / 2);
    const fits = !maxLines || breakText(withLetters(size), width).lines.length <= maxLines;
    if (fits) low = size;
    else high = high - low === 1 ? low : size;
  }
  return withLetters(low);
}

/** The size, in device pixels, for a width that the layout offers. */
export function measureText(view: TextView, width: number, mode: MeasureMode): Size {
  const key = `${mode}:${width}`;
  const known = view.measured.get(key);
  if (known) return known;
  const { maxLines, ellipsize, oneLine, shrinks } = view;
  const unlimited = mode === MeasureMode.Undefined || oneLine;
  const room = unlimited ? Number.POSITIVE_INFINITY : width;
  const text = shrinks && !unlimited ? shrunkText(view, Math.ceil(room - 1e-3)) : view.text;
  const broken =
    mode === MeasureMode.Exactly && !oneLine
      ? ceil(width)
      : Math.min(Math.ceil(naturalWidth(text) - 1e-3), Math.floor(room + 1e-3));
  const { lines, height } = breakText(text, broken, { maxLines, ellipsize });
  const size = {
    width: broken,
    height: maxLines && maxLines < lines.length ? lines[maxLines - 1]!.bottom : height,
  };
  view.measured.set(key, size);
  return size;
}

// ---- how it is drawn

/** In device pixels from the corner of the text's box. */
export interface DrawnText {
  text: PreparedText;
  layout: BrokenText;
  runs: Run[];
  x: number;
  y: number;
  /** Nothing is drawn outside. */
  clip: Edges;
}

/**
 * Which side the words stand on. In a text "left" and "right" mean start and end; in a field they
 * mean what they say, and its words choose their side where it names none.
 */
function sideOf({ viewName, props: { textAlign } }: ViewNode, text: string, rtl: boolean): Side {
  if (textAlign === 'center') return 'center';
  if (!isField(viewName)) return (textAlign === 'right') === rtl ? 'left' : 'right';
  if (textAlign === 'left' || textAlign === 'right') return textAlign;
  return firstStrongIsRtl(text, rtl) ? 'right' : 'left';
}

/** From Android 15 on a line is as wide as its ink, unless the app's theme forbids it. */
const FIRST_WITH_INK_WIDTH = appConfig.plugins?.includes('./plugins/withWholeWords')
  ? Infinity
  : 35;

/** A text in its final box, whose size and padding are points. */
export function drawnIn(node: ViewNode, view: TextView, size: Size, padding: Edges): DrawnText {
  const { screen, maxLines, ellipsize, shrinks, oneLine } = view;
  const inset = (points: number) => Math.floor(points * screen.density + 1e-3);
  const left = inset(padding.left);
  const top = inset(padding.top);
  const right = inset(padding.right);
  const bottom = inset(padding.bottom);
  const outerWidth = Math.round(size.width * screen.density);
  const outerHeight = Math.round(size.height * screen.density);
  const width = Math.max(0, outerWidth - left - right);
  const height = Math.max(0, outerHeight - top - bottom);
  const field = isField(node.viewName);
  const text = shrinks ? shrunkText(view, outerWidth) : view.text;
  const layout = breakText(text, oneLine ? Number.POSITIVE_INFINITY : width, {
    maxLines,
    ellipsize: shrinks ? null : ellipsize,
    byInk: screen.apiLevel >= FIRST_WITH_INK_WIDTH && !field,
  });
  const free = Math.max(0, height - layout.height);
  const vertical = node.props.textAlignVertical ?? (field ? 'center' : 'top');
  const offset = vertical === 'center' ? free / 2 : vertical === 'bottom' ? free : 0;
  // Android cuts a text at its padding, except below where the lines fill their room exactly.
  const fills = layout.height === height;
  return {
    text,
    layout,
    runs: placeGlyphs(text, layout.lines, width, sideOf(node, text.text, screen.rtl)),
    x: left,
    y: top + Math.floor(offset),
    clip: { left, top: 0, right: outerWidth - right, bottom: outerHeight - (fills ? 0 : bottom) },
  };
}

export function linesIn({ text, layout, runs, x, y }: DrawnText, density: number): TextLine[] {
  return layout.lines.map(({ start, end, ellipsis, top, baseline, bottom, width }) => ({
    text: ellipsis
      ? `${text.text.slice(start, ellipsis.from)}…${text.text.slice(ellipsis.to, end)}`
      : text.text.slice(start, end),
    x: (x + (runs.find((run) => run.y === baseline)?.x ?? 0)) / density,
    y: (y + top) / density,
    width: width / density,
    height: (bottom - top) / density,
    baseline: (y + baseline) / density,
    cut: !!ellipsis,
  }));
}
