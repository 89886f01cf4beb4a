// Lays out a screen as the phone does: Yoga for the boxes, and what is written in them.
import {
  type Config,
  Direction,
  Edge,
  Errata,
  loadYoga,
  MeasureMode,
  type Node,
  type Yoga,
} from 'yoga-layout/load';
import type { Box, Frame, TextLine, ViewNode, ViewProps } from '../tree';
import { loadShaper } from './fonts';
import { applyStyles } from './styles';
import {
  type DrawnText,
  drawnIn,
  type Edges,
  isField,
  isText,
  linesIn,
  measureText,
  type Screen,
  type TextView,
  textViewOf,
} from './textView';

let yoga: Yoga;

/** Both engines are WebAssembly, which takes a moment to load; a layout itself never waits. */
export async function loadLayout(): Promise<void> {
  [yoga] = await Promise.all([yoga ?? loadYoga(), loadShaper()]);
}

const isDrawing = (viewName: string) => viewName.startsWith('RNSVGSvgView');
/** Their children are no boxes of their own. */
const isLeaf = (viewName: string) => isText(viewName) || isField(viewName) || isDrawing(viewName);

/** A box that can also be drawn. */
export class LaidOutBox implements Box {
  x: number;
  y: number;
  width: number;
  height: number;
  private drawn: DrawnText | undefined;

  constructor(
    private readonly node: ViewNode,
    frame: Frame,
    readonly screen: Screen,
    private readonly written?: { view: TextView; padding: Edges },
  ) {
    this.x = frame.x;
    this.y = frame.y;
    this.width = frame.width;
    this.height = frame.height;
  }

  /** Texts and fields only. */
  get text(): DrawnText | undefined {
    if (!this.written) return undefined;
    this.drawn ??= drawnIn(this.node, this.written.view, this, this.written.padding);
    return this.drawn;
  }

  get lines(): TextLine[] | undefined {
    return this.text && linesIn(this.text, this.screen.density);
  }
}

export type LaidOut = Map<number, LaidOutBox>;

/** What is kept of a view from one layout to the next, so that a small change costs little. */
interface Shadow {
  viewName: string;
  yoga: Node;
  parent: Shadow | null;
  children: Shadow[];
  props?: ViewProps;
  words?: ViewNode[];
  text?: TextView;
  frame?: Frame;
  pass: number;
}

interface Kept {
  screen: Screen;
  config: Config;
  /** A node without any style. */
  plain: Node;
  shadows: Map<number, Shadow>;
  pass: number;
}

function keepFor(screen: Screen): Kept {
  const config = yoga.Config.create();
  config.setPointScaleFactor(screen.density);
  // React Native keeps the faults that older layouts rely on.
  config.setErrata(Errata.All);
  return { screen, config, plain: yoga.Node.create(config), shadows: new Map(), pass: 0 };
}

/** The layout of one app, which remembers the views that it has seen: by tag and `props` object. */
export function createLayout() {
  let kept: Kept | null = null;

  /** To be called in the end: what the engine keeps is nothing that Node clears away. */
  function free() {
    for (const shadow of kept?.shadows.values() ?? []) shadow.yoga.free();
    kept?.plain.free();
    kept?.config.free();
    kept = null;
  }

  /** The boxes of all views by tag. From right to left, left and right change sides. */
  function layout(root: ViewNode, screen: Screen): LaidOut {
    const names = Object.keys(screen) as (keyof Screen)[];
    if (names.some((name) => kept?.screen[name] !== screen[name])) free();
    kept ??= keepFor({ ...screen });
    kept.pass++;
    const { width, height, rtl } = screen;
    const top = shadowOf(root, kept).yoga;
    top.setWidth(width);
    top.setHeight(height);
    top.calculateLayout(width, height, rtl ? Direction.RTL : Direction.LTR);
    const boxes: LaidOut = new Map();
    readBoxes(root, kept, boxes);
    forgetOthers(kept);
    return boxes;
  }

  return { layout, free };
}

/** Views that the last layout has not seen are gone. */
function forgetOthers({ shadows, pass }: Kept) {
  for (const [tag, shadow] of shadows) {
    if (shadow.pass === pass) continue;
    detach(shadow);
    for (const child of [...shadow.children]) detach(child);
    shadows.delete(tag);
    shadow.yoga.free();
  }
}

function shadowOf(node: ViewNode, all: Kept): Shadow {
  const { tag, viewName, props, children } = node;
  let shadow = all.shadows.get(tag);
  if (!shadow) {
    const own = yoga.Node.create(all.config);
    shadow = { viewName, yoga: own, parent: null, children: [], pass: 0 };
    all.shadows.set(tag, shadow);
  }
  shadow.pass = all.pass;
  const restyled = shadow.props !== props;
  if (restyled) applyStyles(shadow.yoga, all.plain, viewName, props, all.screen);
  shadow.props = props;

  if (isText(viewName) || isField(viewName)) {
    if (restyled || shadow.words !== children) {
      shadow.words = children;
      shadow.text = textViewOf(node, all.screen);
      shadow.yoga.setMeasureFunc(measuring(shadow.text));
      shadow.yoga.markDirty();
    }
  } else if (!isLeaf(viewName)) {
    const wanted = children
      .filter((child) => child.viewName !== 'RCTRawText')
      .map((child) => shadowOf(child, all));
    adopt(shadow, wanted);
  }
  return shadow;
}

function measuring(text: TextView): Parameters<Node['setMeasureFunc']>[0] {
  const { density } = text.screen;
  const within = (size: number, room: number, mode: MeasureMode) => {
    if (mode === MeasureMode.Exactly) return room;
    return mode === MeasureMode.AtMost ? Math.min(size, room) : size;
  };
  return (width, widthMode, height, heightMode) => {
    const size = measureText(text, width * density, widthMode);
    return {
      width: within(size.width / density, width, widthMode),
      height: within(size.height / density, height, heightMode),
    };
  };
}

function adopt(parent: Shadow, wanted: Shadow[]) {
  const { children } = parent;
  if (wanted.length === children.length && wanted.every((one, i) => one === children[i])) return;
  for (const child of [...children]) detach(child);
  wanted.forEach((child, index) => {
    detach(child);
    parent.yoga.insertChild(child.yoga, index);
    child.parent = parent;
  });
  parent.children = wanted;
}

function detach(shadow: Shadow) {
  const { parent } = shadow;
  if (!parent) return;
  parent.yoga.removeChild(shadow.yoga);
  parent.children = parent.children.filter((child) => child !== shadow);
  shadow.parent = null;
}

function readBoxes(node: ViewNode, all: Kept, boxes: LaidOut) {
  const shadow = all.shadows.get(node.tag);
  if (!shadow) return;
  // What a pass has not laid out anew is rounded once more all the same; the phone doesn't look at it.
  if (!shadow.frame || shadow.yoga.hasNewLayout()) {
    const { left, top, width, height } = shadow.yoga.getComputedLayout();
    // Yoga has no size for what came while it was hidden; a phone says 0.
    shadow.frame = { x: left, y: top, width: width || 0, height: height || 0 };
    shadow.yoga.markLayoutSeen();
  }
  const written = shadow.text && { view: shadow.text, padding: paddingOf(shadow.yoga) };
  const box = new LaidOutBox(node, shadow.frame, all.screen, written);
  boxes.set(node.tag, box);
  if (isDrawing(node.viewName)) fill(node, box, boxes);
  if (isLeaf(node.viewName)) return;
  for (const child of node.children) readBoxes(child, all, boxes);
  if (node.props.alignItems === 'baseline') alignBaselines(node, boxes);
}

function paddingOf(node: Node): Edges {
  const inset = (edge: Edge) => node.getComputedPadding(edge) + node.getComputedBorder(edge);
  return {
    left: inset(Edge.Left),
    top: inset(Edge.Top),
    right: inset(Edge.Right),
    bottom: inset(Edge.Bottom),
  };
}

/** Shapes within a drawing say that they are as large as the drawing. */
function fill(node: ViewNode, box: LaidOutBox, boxes: LaidOut) {
  const { width, height, screen } = box;
  for (const child of node.children) {
    boxes.set(child.tag, new LaidOutBox(child, { x: 0, y: 0, width, height }, screen));
    fill(child, box, boxes);
  }
}

const isInFlow = ({ props }: ViewNode) => props.position !== 'absolute' && props.display !== 'none';

/** How far below its top the first line of a box stands, as Yoga looks for it. */
function baselineOf(node: ViewNode, boxes: LaidOut): number {
  const { height, lines } = boxes.get(node.tag)!;
  if (lines?.[0]) return lines[0].baseline;
  const first = node.children.find((child) => isInFlow(child) && boxes.has(child.tag));
  return first ? boxes.get(first.tag)!.y + baselineOf(first, boxes) : height;
}

/**
 * Yoga's JavaScript edition can't be told where a text's first line stands, and lines up the lower
 * edges instead. The boxes are moved; the row keeps its height, which may be a few points too small.
 */
function alignBaselines(row: ViewNode, boxes: LaidOut) {
  const lines = new Map<number, { box: LaidOutBox; baseline: number }[]>();
  for (const child of row.children.filter(isInFlow)) {
    const box = boxes.get(child.tag)!;
    const lowerEdge = Math.round(box.y + box.height);
    const line = lines.get(lowerEdge) ?? [];
    lines.set(lowerEdge, [...line, { box, baseline: baselineOf(child, boxes) }]);
  }
  for (const line of lines.values()) {
    const top = Math.min(...line.map(({ box }) => box.y));
    const lowest = Math.max(...line.map(({ baseline }) => baseline));
    for (const { box, baseline } of line) box.y = top + lowest - baseline;
  }
}
