// The app's styles, as Yoga takes them.
import {
  Align,
  Direction,
  Display,
  Edge,
  FlexDirection,
  Gutter,
  Justify,
  type Node,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout/load';
import type { ViewProps } from '../tree';
import { isField } from './textView';

const ALIGN: Record<string, Align> = {
  auto: Align.Auto,
  'flex-start': Align.FlexStart,
  start: Align.FlexStart,
  center: Align.Center,
  'flex-end': Align.FlexEnd,
  end: Align.FlexEnd,
  stretch: Align.Stretch,
  baseline: Align.Baseline,
  'space-between': Align.SpaceBetween,
  'space-around': Align.SpaceAround,
  'space-evenly': Align.SpaceEvenly,
};
const JUSTIFY: Record<string, Justify> = {
  'flex-start': Justify.FlexStart,
  start: Justify.FlexStart,
  center: Justify.Center,
  'flex-end': Justify.FlexEnd,
  end: Justify.FlexEnd,
  'space-between': Justify.SpaceBetween,
  'space-around': Justify.SpaceAround,
  'space-evenly': Justify.SpaceEvenly,
};
const DIRECTION: Record<string, FlexDirection> = {
  row: FlexDirection.Row,
  column: FlexDirection.Column,
  'row-reverse': FlexDirection.RowReverse,
  'column-reverse': FlexDirection.ColumnReverse,
};
const WRAP: Record<string, Wrap> = {
  nowrap: Wrap.NoWrap,
  wrap: Wrap.Wrap,
  'wrap-reverse': Wrap.WrapReverse,
};
const OVERFLOW = {
  visible: Overflow.Visible,
  hidden: Overflow.Hidden,
  scroll: Overflow.Scroll,
};
const DISPLAY = { flex: Display.Flex, none: Display.None, contents: Display.Contents };
const POSITION = {
  static: PositionType.Static,
  relative: PositionType.Relative,
  absolute: PositionType.Absolute,
};

/** Wider edges come first, so that a named one wins whatever the order of the props. */
const EDGES: [suffix: string, edge: Edge][] = [
  ['', Edge.All],
  ['Vertical', Edge.Vertical],
  ['Horizontal', Edge.Horizontal],
  ['Block', Edge.Vertical],
  ['Inline', Edge.Horizontal],
  ['BlockStart', Edge.Top],
  ['BlockEnd', Edge.Bottom],
  ['Top', Edge.Top],
  ['Bottom', Edge.Bottom],
  ['Left', Edge.Left],
  ['Right', Edge.Right],
  ['Start', Edge.Start],
  ['End', Edge.End],
  ['InlineStart', Edge.Start],
  ['InlineEnd', Edge.End],
];
/**
 * Written out in full because the names don't follow one pattern: it is `top`, not `insetTop`. The
 * order matters as it does for `EDGES`: `insetBlockStart` and `top` both write `Edge.Top`, and
 * `top`, being later, wins.
 */
const INSETS: [name: string, edge: Edge][] = [
  ['inset', Edge.All],
  ['insetBlock', Edge.Vertical],
  ['insetInline', Edge.Horizontal],
  ['insetBlockStart', Edge.Top],
  ['insetBlockEnd', Edge.Bottom],
  ['top', Edge.Top],
  ['bottom', Edge.Bottom],
  ['left', Edge.Left],
  ['right', Edge.Right],
  ['start', Edge.Start],
  ['end', Edge.End],
  ['insetInlineStart', Edge.Start],
  ['insetInlineEnd', Edge.End],
];

/**
 * `never` lets setters with different types of value share one map. In return the caller must
 * cast, and a value's type isn't checked against its setter.
 */
type Setter = (node: Node, value: never, rtl: boolean) => void;

/** From right to left, left and right stand for start and end. */
function sideways(edge: Edge, rtl: boolean): Edge {
  // With `rtl`, `marginLeft: 8` is set on `Edge.Start`, which is the right side in a layout from
  // right to left. `marginStart` writes the same edge and comes later in `EDGES`, so it wins over
  // `marginLeft`.
  if (rtl && edge === Edge.Left) return Edge.Start;
  return rtl && edge === Edge.Right ? Edge.End : edge;
}

/**
 * Builds the prop names from three parts: `border`, `Top` and `Width` give `borderTopWidth`, and
 * the empty suffix gives `borderWidth` for all edges. Margin and padding have no unit.
 */
const edged = (kind: string, unit: string, method: 'setMargin' | 'setPadding' | 'setBorder') =>
  EDGES.map(([suffix, edge]): [string, Setter] => [
    kind + suffix + unit,
    (node, value, rtl) => node[method](sideways(edge, rtl), value),
  ]);

/**
 * The order of the entries is part of their meaning: `PLACES` numbers them, and `applyStyles` sets
 * the props in that order. It passes over a prop that has no entry here.
 */
const SETTERS = new Map<string, Setter>([
  ...edged('margin', '', 'setMargin'),
  ...edged('padding', '', 'setPadding'),
  ...edged('border', 'Width', 'setBorder'),
  ...INSETS.map(([name, edge]): [string, Setter] => [
    name,
    (node, value: number | 'auto', rtl) =>
      value === 'auto'
        ? node.setPositionAuto(sideways(edge, rtl))
        : node.setPosition(sideways(edge, rtl), value),
  ]),
  ['width', (node, value) => node.setWidth(value)],
  ['height', (node, value) => node.setHeight(value)],
  ['minWidth', (node, value) => node.setMinWidth(value)],
  ['minHeight', (node, value) => node.setMinHeight(value)],
  ['maxWidth', (node, value) => node.setMaxWidth(value)],
  ['maxHeight', (node, value) => node.setMaxHeight(value)],
  ['flex', (node, value) => node.setFlex(value)],
  ['flexGrow', (node, value) => node.setFlexGrow(value)],
  ['flexShrink', (node, value) => node.setFlexShrink(value)],
  ['flexBasis', (node, value) => node.setFlexBasis(value)],
  ['alignItems', (node, value) => node.setAlignItems(ALIGN[value]!)],
  ['alignSelf', (node, value) => node.setAlignSelf(ALIGN[value]!)],
  ['alignContent', (node, value) => node.setAlignContent(ALIGN[value]!)],
  ['justifyContent', (node, value) => node.setJustifyContent(JUSTIFY[value]!)],
  ['flexDirection', (node, value) => node.setFlexDirection(DIRECTION[value]!)],
  ['flexWrap', (node, value) => node.setFlexWrap(WRAP[value]!)],
  ['overflow', (node, value) => node.setOverflow(OVERFLOW[value])],
  ['display', (node, value) => node.setDisplay(DISPLAY[value])],
  ['position', (node, value) => node.setPositionType(POSITION[value])],
  [
    'direction',
    (node, value: string) => node.setDirection(value === 'rtl' ? Direction.RTL : Direction.LTR),
  ],
  [
    'aspectRatio',
    (node, value: number | string) => {
      // Takes a number or a text: `'16/9'` gives 16 and 9, so about 1.78, while 1.5 becomes
      // `'1.5'` and is divided by the default 1.
      const [across = 0, down = 1] = String(value).split('/').map(Number);
      // A word such as `auto` turns into NaN, which fails this test, so the node keeps the ratio
      // copied from `plain`.
      if (across > 0) node.setAspectRatio(across / down);
    },
  ],
  ['gap', (node, value) => node.setGap(Gutter.All, value)],
  ['rowGap', (node, value) => node.setGap(Gutter.Row, value)],
  ['columnGap', (node, value) => node.setGap(Gutter.Column, value)],
]);

/** Styles are set in the order of the table above. */
const PLACES = new Map([...SETTERS.keys()].map((name, place) => [name, place]));

/** What Android's own theme puts around the words of a field that names no padding. */
const FIELD_PADDING: [edge: Edge, points: number, names: string[]][] = [
  [Edge.Start, 4, ['padding', 'paddingStart', 'paddingLeft', 'paddingHorizontal']],
  [Edge.End, 4, ['padding', 'paddingEnd', 'paddingRight', 'paddingHorizontal']],
  [Edge.Top, 10, ['padding', 'paddingTop', 'paddingVertical']],
  [Edge.Bottom, 11, ['padding', 'paddingBottom', 'paddingVertical']],
];

/** Gives a node all its styles anew; `plain` is one without any. */
export function applyStyles(
  node: Node,
  plain: Node,
  viewName: string,
  props: ViewProps,
  screen: { width: number; height: number; rtl: boolean },
) {
  // Must come first: it replaces the styles of an earlier call, so a prop that has since gone
  // leaves no style behind. What is set below builds on it.
  node.copyStyle(plain);
  if (isField(viewName)) {
    for (const [edge, points, names] of FIELD_PADDING) {
      if (names.every((name) => props[name] == null)) node.setPadding(edge, points);
    }
  }
  // Null and undefined count as not given, so what `plain` or the field's padding has set stays.
  // Zero does count as given.
  const given = Object.keys(props).filter((name) => PLACES.has(name) && props[name] != null);
  // With `{ top: 3, insetBlockStart: 8 }`, `insetBlockStart` is set first and `top` second, so
  // `Edge.Top` ends at 3 although the props name them the other way round.
  for (const name of given.sort((a, b) => PLACES.get(a)! - PLACES.get(b)!)) {
    SETTERS.get(name)?.(node, props[name] as never, screen.rtl);
  }
  // A transformed view holds the absolute views below it, even when its own position is static. An
  // empty list doesn't count, and false is written too, so that the mark goes when the transform
  // does.
  node.setAlwaysFormsContainingBlock(Array.isArray(props.transform) && props.transform.length > 0);
  // Placed after the loop so that these three values win over any position, width or height among
  // the props.
  if (viewName === 'RCTModalHostView') {
    // A sheet has a window of its own, as large as the screen.
    node.setPositionType(PositionType.Absolute);
    node.setWidth(screen.width);
    node.setHeight(screen.height);
  }
}
