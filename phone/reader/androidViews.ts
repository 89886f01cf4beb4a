// Which views Android gets of the tree that React commits. Rules from React Native's renderer:
// ViewShadowNode.cpp, HostPlatformViewTraitsInitializer.h, sliceChildShadowNodeViewPairs.cpp.
import type { Phone } from '../phone';
import type { Frame, ViewNode, ViewProps } from '../tree';

export interface AndroidView {
  node: ViewNode;
  props: ViewProps;
  place: Frame | null;
  parent: AndroidView | null;
  children: AndroidView[];
  /** It stands there without what React has put into it. */
  isEmptied?: boolean;
}

const EVENTS =
  /^on(Pointer|MoveShouldSet|StartShouldSet|Responder|ShouldBlockNative|Touch|Click|GotPointer|LostPointer)/;

const isGiven = (value: unknown) => value !== undefined && value !== null && value !== false;
const hasSome = (value: unknown) => Array.isArray(value) && value.length > 0;
const isColoured = (value: unknown) =>
  typeof value === 'number' ? value >>> 24 !== 0 : typeof value === 'object' && value !== null;

/** Only such a view keeps its children; others hand them up to the view above. */
const keepsChildren = (p: ViewProps) =>
  p.collapsable === false ||
  p.pointerEvents === 'box-only' ||
  p.pointerEvents === 'none' ||
  Boolean(p.nativeID) ||
  p.accessible === true ||
  (p.opacity ?? 1) !== 1 ||
  hasSome(p.transform) ||
  (p.zIndex !== undefined && p.position !== 'static') ||
  p.display === 'none' ||
  p.overflow === 'hidden' ||
  p.overflow === 'scroll' ||
  isColoured(p.shadowColor) ||
  p.accessibilityElementsHidden === true ||
  p.accessibilityViewIsModal === true ||
  (p.importantForAccessibility ?? 'auto') !== 'auto' ||
  p.removeClippedSubviews === true ||
  (p.elevation ?? 0) !== 0 ||
  hasSome(p.filter) ||
  (p.mixBlendMode ?? 'normal') !== 'normal' ||
  Object.keys(p).some((name) => EVENTS.test(name) && isGiven(p[name]));

/** Android lays the children of such a view into the one above it. */
export const isFlattened = ({ viewName, props }: ViewNode) =>
  viewName === 'RCTView' && !keepsChildren(props);

/** Such a view is there at least as a box that is drawn. */
const isDrawn = (p: ViewProps) =>
  isColoured(p.backgroundColor) ||
  Boolean(p.testID) ||
  hasSome(p.boxShadow) ||
  isGiven(p.nativeBackgroundAndroid) ||
  isGiven(p.nativeForegroundAndroid) ||
  p.focusable === true ||
  p.screenReaderFocusable === true ||
  Object.keys(p).some((name) => /^border.*Width$/.test(name) && isGiven(p[name]));

export const isText = ({ node }: AndroidView) => /^RCT(Selectable)?Text$/.test(node.viewName);
export const isScroller = ({ node }: AndroidView) => /ScrollView$/.test(node.viewName);

/** The views of one window. */
export function androidViews({ fabric }: Phone, window: ViewNode): AndroidView {
  const make = (node: ViewNode, parent: AndroidView | null): AndroidView => {
    const props = { ...node.props, ...fabric.stateOf(node.tag).animated };
    return { node, props, place: fabric.placeOf(node.tag), parent, children: [] };
  };
  const fill = (view: AndroidView, node: ViewNode): AndroidView => {
    for (const child of node.children) {
      if (child.viewName === 'RCTModalHostView' || child.viewName === 'RCTRawText') continue;
      const made = make(child, view);
      if (isFlattened(child)) {
        if (isDrawn(child.props)) {
          view.children.push({ ...made, isEmptied: child.children.length > 0 });
        }
        fill(view, child);
      } else {
        view.children.push(isText(made) || isField(made) ? made : fill(made, child));
      }
    }
    return view;
  };
  return fill(make(window, null), window);
}

export const isField = ({ node }: AndroidView) => node.viewName === 'AndroidTextInput';

export function* everyView(view: AndroidView): Generator<AndroidView> {
  yield view;
  for (const child of view.children) yield* everyView(child);
}
