// The renderer's native side: React hands over trees of immutable nodes (UIManagerBinding.cpp), the
// phone lays them out and sends events back.
import type { LaidOut } from '../looks/layout';
import type { Phone } from '../phone';
import type { Frame, Point, ViewNode, ViewProps } from '../tree';
import { messageOf, recordToNative, toNative } from './values';

/** A view of the running app; `instance` is React's own side of it. */
export interface LiveNode extends ViewNode {
  instance?: unknown;
  children: LiveNode[];
}

/** What native code itself changes on a view. */
export interface ViewState {
  /** How far it is scrolled. */
  offset?: Point;
  /** When the app last heard of it. */
  toldAt?: number;
  /** What stands in a field; `given` is what the app last put there. */
  text?: string;
  given?: string;
  eventCount?: number;
  /** Of a switch or a refresh control. */
  value?: unknown;
  /** The picture that it shows. */
  uri?: string;
  /** Props that an animation has set. */
  animated?: ViewProps;
}

/** `before` holds the views and frames of the last layout. */
export interface Layout {
  frames: LaidOut;
  before: { views: Map<number, LiveNode>; frames: LaidOut };
}

type EventKind = 'default' | 'discrete' | 'continuous' | 'idle';
type EventHandler = (instance: unknown, type: string, event: unknown) => void;
type Measured = (...sizes: number[]) => void;
type Target = { tag: number };

const TEXTS = new Set(['RCTText', 'RCTVirtualText', 'RCTSelectableText', 'AndroidTextInput']);
/** Where another view stands (DOM.h). */
const POSITION = { disconnected: 1, preceding: 2, following: 4, contains: 8, containedBy: 16 };
const EMPTY: Frame = { x: 0, y: 0, width: 0, height: 0 };

/** What the renderer asks of the rest of the phone. */
interface Surroundings {
  layout: (tree: LiveNode) => LaidOut;
  knows: (viewName: string) => boolean;
  /** Names each prop that the phone's view would choke on. */
  wrongProps: (viewName: string, props: ViewProps) => string[];
  onMount: (node: LiveNode) => void;
  onUnmount: (node: LiveNode) => void;
  onLaidOut: (layout: Layout) => void;
  onCommand: (node: LiveNode, name: string, args: unknown[]) => void;
}

export function createFabric(phone: Phone, around: Surroundings) {
  const { runtime, report, values, now } = phone;
  let handler: EventHandler | null = null;
  let priority: EventKind = 'default';
  let surface = 11;
  const states = new Map<number, ViewState>();
  const commitListeners = new Set<() => void>();

  // The committed tree.
  let tree: LiveNode | null = null;
  let views = new Map<number, LiveNode>();
  let parents = new Map<number, number>();
  let frames: LaidOut = new Map();
  let places = new Map<number, Frame>();
  let hidden = new Set<number>();

  const find = (tag: number | null | undefined) => views.get(tag ?? Number.NaN);
  const parentOf = (tag: number) => find(parents.get(tag));

  /** Also of a view itself. */
  function isWithin(inner: Target, outer: Target): boolean {
    let at = find(inner.tag);
    while (at && at.tag !== outer.tag) at = parentOf(at.tag);
    return at !== undefined;
  }

  /** From the top down: which child each view is. */
  function wayTo(tag: number): number[] {
    const parent = parentOf(tag);
    if (!parent) return [];
    return [...wayTo(parent.tag), parent.children.findIndex((child) => child.tag === tag)];
  }

  function stateOf(tag: number): ViewState {
    const state = states.get(tag) ?? {};
    states.set(tag, state);
    return state;
  }

  function pathOf(tag: number): string {
    const names: string[] = [];
    for (let at = find(tag); at; at = parentOf(at.tag)) {
      names.unshift(at.props.testID ?? at.props.accessibilityLabel ?? at.viewName);
    }
    return names.slice(-6).join(' > ');
  }

  function nativeProps(viewName: string, props: object | null, old: ViewProps = {}): ViewProps {
    let given: ViewProps = {};
    try {
      given = recordToNative(props ?? {});
    } catch (error) {
      report('refused props', `${viewName}: ${messageOf(error)}`);
    }
    for (const wrong of around.wrongProps(viewName, given)) report('wrong kind of prop', wrong);
    // Null takes a prop back.
    const merged = Object.entries({ ...old, ...given }).filter(([, value]) => value !== null);
    return Object.fromEntries(merged);
  }

  const withProps = (old: LiveNode, props: object | null, children = old.children): LiveNode => ({
    ...old,
    props: nativeProps(old.viewName, props, old.props),
    children,
  });

  const manager = {
    createNode: (
      tag: number,
      viewName: string,
      _rootTag: number,
      props: object | null,
      instance: unknown,
    ): LiveNode => ({
      tag,
      viewName,
      instance,
      props: nativeProps(viewName, props),
      children: [],
    }),
    cloneNodeWithNewChildren: (old: LiveNode, children: LiveNode[] = []): LiveNode => ({
      ...old,
      children: [...children],
    }),
    cloneNodeWithNewProps: (old: LiveNode, props: object | null) => withProps(old, props),
    /** The children may be left out. */
    cloneNodeWithNewChildrenAndProps: (old: LiveNode, ...rest: [LiveNode[], object] | [object]) =>
      rest.length === 2 ? withProps(old, rest[1], [...rest[0]]) : withProps(old, rest[0], []),
    appendChild: (parent: LiveNode, child: LiveNode) => void parent.children.push(child),
    createChildSet: (): LiveNode[] => [],
    appendChildToSet: (set: LiveNode[], child: LiveNode) => void set.push(child),
    completeRoot(rootTag: number, children: LiveNode[]) {
      // A window that was made anew still puts its old content away.
      if (rootTag !== surface) return;
      commit({ tag: surface, viewName: 'RootView', props: {}, children: [...children] });
    },
    registerEventHandler(given: EventHandler) {
      handler = given;
    },
    setIsJSResponder() {},
    dispatchCommand(target: LiveNode, name: string, args: unknown[]) {
      const list = toNative(args) as unknown[];
      phone.calls.push({ at: now(), name: `${target.viewName}.${name}`, args: list });
      around.onCommand(target, name, list);
    },
    setNativeProps(target: Target, props: object) {
      const live = find(target.tag);
      if (live) live.props = nativeProps(live.viewName, props, live.props);
      relayout();
    },
    sendAccessibilityEvent({ tag }: Target, type: string) {
      if (type === 'focus') phone.ears.leadTo(tag);
    },
    configureNextLayoutAnimation: (_config: unknown, done?: () => void) =>
      runtime.later(() => done?.()),
    measure(target: Target, callback: Measured) {
      const place = placeOf(target.tag);
      const { x, y, width, height } = (place && frames.get(target.tag)) ?? EMPTY;
      callback(x, y, width, height, place?.x ?? 0, place?.y ?? 0);
    },
    measureInWindow(target: Target, callback: Measured) {
      const { x, y, width, height } = placeOf(target.tag) ?? EMPTY;
      callback(x, y, width, height);
    },
    measureLayout(target: Target, ancestor: Target, fail: () => void, success: Measured) {
      const place = placeOf(target.tag);
      const base = placeOf(ancestor.tag);
      if (!place || !base || !isWithin(target, ancestor)) return fail();
      const { x, y } = stateOf(ancestor.tag).offset ?? EMPTY;
      return success(place.x - base.x + x, place.y - base.y + y, place.width, place.height);
    },
    getRelativeLayoutMetrics(target: Target, ancestor: Target) {
      const { x, y, width, height } = placeOf(target.tag) ?? EMPTY;
      const base = placeOf(ancestor.tag) ?? EMPTY;
      return values.toApp({ left: x - base.x, top: y - base.y, width, height });
    },
    getBoundingClientRect(target: Target) {
      const { x, y, width, height } = placeOf(target.tag) ?? EMPTY;
      return values.toApp([x, y, width, height]);
    },
    findNodeAtPoint: (_target: Target, x: number, y: number, callback: (found: unknown) => void) =>
      callback(hit(x, y)?.instance ?? null),
    findShadowNodeByTag_DEPRECATED: (tag: number) => find(tag) ?? null,
    compareDocumentPosition(one: Target, other: Target) {
      if (!find(one.tag) || !find(other.tag)) return POSITION.disconnected;
      const [way, otherWay] = [wayTo(one.tag), wayTo(other.tag)];
      const fork = way.findIndex((step, depth) => step !== otherWay[depth]);
      if (fork < 0) return POSITION.containedBy + POSITION.following;
      if (fork === otherWay.length) return POSITION.contains + POSITION.preceding;
      return way[fork]! > otherWay[fork]! ? POSITION.preceding : POSITION.following;
    },
    unstable_getCurrentEventPriority: () => priority,
    unstable_DefaultEventPriority: 'default',
    unstable_DiscreteEventPriority: 'discrete',
    unstable_ContinuousEventPriority: 'continuous',
    unstable_IdleEventPriority: 'idle',
  };

  function commit(root: LiveNode) {
    const before = { views, frames };
    tree = root;
    views = new Map();
    parents = new Map();
    enter(root, false, before.views);
    for (const tag of states.keys()) if (!views.has(tag)) states.delete(tag);
    relayout(before);
    for (const [tag, view] of views) if (!before.views.has(tag)) around.onMount(view);
    for (const [tag, view] of before.views) if (!views.has(tag)) around.onUnmount(view);
    for (const listener of commitListeners) listener();
  }

  function enter(view: LiveNode, inText: boolean, known: Map<number, LiveNode>) {
    const { tag, viewName, props, children } = view;
    views.set(tag, view);
    for (const child of children) parents.set(child.tag, tag);
    if (!known.has(tag)) {
      const within = () => ({ within: pathOf(tag) });
      if (!around.knows(viewName)) report('unknown view', viewName, within());
      // Nothing of it is drawn: only texts know what to do with it.
      if (viewName === 'RCTRawText' && !inText && props.text) {
        report('text outside a text', props.text, within());
      }
    }
    const isText = TEXTS.has(viewName) || (inText && viewName === 'RCTRawText');
    for (const child of children) enter(child, isText, known);
  }

  function relayout(before = { views, frames }) {
    if (!tree) return;
    try {
      frames = around.layout(tree);
    } catch (error) {
      report('phone', 'The layout failed', { stack: (error as Error).stack });
      return;
    }
    places = new Map();
    hidden = new Set();
    markHidden(tree, false);
    for (const [tag, frame] of frames) {
      const view = find(tag);
      const was = before.frames.get(tag);
      // From right to left a row begins at its scroller's left edge all the same.
      if (view?.viewName === 'AndroidHorizontalScrollContentView' && frame.x < 0) frame.x = 0;
      // What lies in a view that is not displayed keeps its last layout and hears of none.
      if (hidden.has(tag)) {
        if (was) frames.set(tag, was);
        continue;
      }
      if (!view?.props.onLayout || (was && isSame(was, frame))) continue;
      const { x, y, width, height } = frame;
      dispatch(tag, 'topLayout', { layout: { x, y, width, height } });
    }
    around.onLaidOut({ frames, before });
  }

  function markHidden({ tag, props, children }: LiveNode, isHidden: boolean) {
    if (isHidden) hidden.add(tag);
    for (const child of children) markHidden(child, isHidden || props.display === 'none');
  }

  /** Where a view stands in the window, scrolling counted in. */
  function placeOf(tag: number): Frame | null {
    const view = find(tag);
    const frame = frames.get(tag);
    if (!view || !frame || hidden.has(tag) || view.props.display === 'none') return null;
    const known = places.get(tag);
    if (known) return known;
    const { width, height } = frame;
    const parent = parentOf(tag);
    const base = parent ? placeOf(parent.tag) : EMPTY;
    if (!base) return null;
    // A window of its own begins at the screen's corner, wherever its component stands.
    if (view.viewName === 'RCTModalHostView') return { x: 0, y: 0, width, height };
    const scroll = (parent && states.get(parent.tag)?.offset) ?? EMPTY;
    const place = { x: base.x + frame.x - scroll.x, y: base.y + frame.y - scroll.y, width, height };
    places.set(tag, place);
    return place;
  }

  /** The view that a finger at this point of the window touches (TouchTargetHelper.kt). */
  function hit(
    x: number,
    y: number,
    from: LiveNode | null | undefined = tree,
  ): LiveNode | undefined {
    if (!from) return undefined;
    const { viewName, props, children } = from;
    const { pointerEvents = 'auto', overflow } = props;
    const place = placeOf(from.tag);
    if (!place || pointerEvents === 'none') return undefined;
    if (viewName === 'RCTRawText' || viewName === 'RCTVirtualText') return undefined;
    const slop = (typeof props.hitSlop === 'object' ? props.hitSlop : {}) as Record<string, number>;
    const isInside =
      x >= place.x - (slop.left ?? 0) &&
      x < place.x + place.width + (slop.right ?? 0) &&
      y >= place.y - (slop.top ?? 0) &&
      y < place.y + place.height + (slop.bottom ?? 0);
    const clips = overflow === 'hidden' || overflow === 'scroll' || /Scroll/.test(viewName);
    if (!isInside && clips) return undefined;
    if (pointerEvents !== 'box-only') {
      const order = [...children].sort((a, b) => (a.props.zIndex ?? 0) - (b.props.zIndex ?? 0));
      for (const child of order.reverse()) {
        const found = hit(x, y, child);
        if (found) return found;
      }
    }
    return isInside && pointerEvents !== 'box-none' ? from : undefined;
  }

  function dispatch(tag: number, type: string, payload: object = {}, kind: EventKind = 'default') {
    runtime.later(() => {
      const target = find(tag);
      // A touch ends for the app even when its view is gone by then (SurfaceMountingManager.kt).
      if ((!target && !/^topTouch/.test(type)) || !handler) return;
      const event = values.toApp({ ...payload, target: tag, timeStamp: now() });
      priority = kind;
      try {
        handler(target?.instance ?? null, type, event);
      } finally {
        priority = 'default';
      }
    });
  }

  return {
    manager,
    find,
    parentOf,
    isWithin,
    placeOf,
    pathOf,
    hit,
    stateOf,
    dispatch,
    relayout: () => relayout(),
    /** Something was scrolled. */
    moved() {
      places = new Map();
    },
    onCommit(listener: () => void) {
      commitListeners.add(listener);
      return () => void commitListeners.delete(listener);
    },
    get tree() {
      return tree;
    },
    get frames() {
      return frames;
    },
    get surface() {
      return surface;
    },
    /** The window was made anew: the next tree comes for another root. */
    nextSurface() {
      surface += 10;
    },
  };
}

const isSame = (a: Frame, b: Frame) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;
