// What Android's views tell a screen reader. Rules from React Native's BaseViewManager,
// ReactAccessibilityDelegate and ReactTextViewManager, and from Android's View and ViewGroup.
import type { Phone } from '../phone';
import type { Point, ViewNode, ViewProps } from '../tree';
import {
  type AndroidView,
  androidViews,
  everyView,
  isField,
  isScroller,
  isText,
} from './androidViews';

export interface Told {
  description: string;
  text: string;
  hint: string;
  tip: string;
  role: string | null;
  isReachable: boolean;
  isPressable: boolean;
  isDisabled: boolean;
  isSelected: boolean;
  checked?: boolean;
  expanded?: boolean;
  value?: number;
  /** Of a field: the words that name it. */
  labelledBy?: string;
  /** Of a password: how much stands there. */
  hidden?: number;
}

export interface Heard {
  view: AndroidView;
  told: Told;
  parent: Heard | null;
  children: Heard[];
  /** What a press is for: the view, or words in its text that lead elsewhere. */
  node: ViewNode;
}

/** The window as the reader knows it: only views that have something to tell. */
export function accessibilityTree(phone: Phone, window: ViewNode): Heard {
  const { fabric, settings, rtl } = phone;
  const root = androidViews(phone, window);
  const known = new Map<AndroidView, Told>();

  /** Also what only needs scrolling; not what waits beside the window. */
  const isShown = (view: AndroidView): boolean => {
    const { props, place, parent } = view;
    if (props.display === 'none' || props.opacity === 0 || !place?.width || !place.height)
      return false;
    if (parent && !isShown(parent)) return false;
    for (let at = parent; at; at = at.parent) if (isScroller(at)) return true;
    const { x, y } = shiftOf(props);
    const [left, top] = [place.x + x, place.y + y];
    const isBeside = left >= settings.width || left + place.width <= 0;
    return !isBeside && top < settings.height && top + place.height > 0;
  };

  const tell = (view: AndroidView): Told => {
    const told = known.get(view) ?? make(view);
    known.set(view, told);
    return told;
  };

  function make(view: AndroidView): Told {
    const { props, node } = view;
    const state = props.accessibilityState ?? {};
    const given = roleOf(props);
    const role = given ?? VIEW_ROLES[node.viewName] ?? null;
    const isPressable =
      props.focusable === true ||
      isField(view) ||
      node.viewName === 'AndroidSwitch' ||
      PRESSED_ROLES.includes(given ?? '') ||
      // Android makes a text that can be selected one that can be pressed.
      (isText(view) && props.selectable === true);
    const typed: string = isField(view) ? (fabric.stateOf(node.tag).text ?? props.text ?? '') : '';
    const told: Told = {
      description: descriptionOf(props),
      text: isField(view) ? typed || (props.placeholder ?? '') : isText(view) ? textOf(node) : '',
      hint: typed ? (props.placeholder ?? '') : '',
      tip: props.accessibilityHint ?? '',
      role,
      isReachable: isPressable || props.accessible === true || isScroller(view),
      isPressable,
      isDisabled: state.disabled === true,
      isSelected: state.selected === true,
      checked:
        node.viewName === 'AndroidSwitch'
          ? Boolean(props.on ?? props.value)
          : state.checked === 'mixed'
            ? undefined
            : state.checked,
      expanded: state.expanded,
      value: props.accessibilityValue?.now,
      ...(isField(view) && { labelledBy: labelOf(props, root) }),
      ...(props.secureTextEntry && { hidden: typed.length }),
    };
    // A control without words of its own takes those of what it holds.
    if (!told.description && !told.text && (given || props.accessibilityState)) {
      known.set(view, told);
      told.description = wordsWithin(view);
    }
    return told;
  }

  const wordsWithin = (view: AndroidView): string =>
    view.children
      .filter((child) => isShown(child) && !tell(child).isReachable)
      .map((child) => tell(child).description || tell(child).text || wordsWithin(child))
      .filter(Boolean)
      .join(', ');

  const isImportant = (view: AndroidView): boolean => {
    const mode = view.props.importantForAccessibility ?? 'auto';
    const told = tell(view);
    return (
      mode !== 'no' &&
      (mode === 'yes' ||
        isText(view) ||
        view.node.viewName in VIEW_ROLES ||
        Boolean(descriptionOf(view.props)) ||
        told.isReachable ||
        isLive(view.props))
    );
  };

  /** Line by line, and within a line in the direction of reading (ViewGroup.ViewLocationHolder). */
  const inOrder = ({ place: a }: AndroidView, { place: b }: AndroidView): number => {
    if (!a || !b) return 0;
    if (px(a.y + a.height) <= px(b.y)) return -1;
    if (px(a.y) >= px(b.y + b.height)) return 1;
    const sideways = rtl ? px(b.x + b.width) - px(a.x + a.width) : px(a.x) - px(b.x);
    return sideways || px(a.y) - px(b.y) || b.height - a.height || b.width - a.width;
  };
  const px = (points: number) => Math.round(points * settings.scale);

  function hear(view: AndroidView, parent: Heard | null): Heard {
    const heard: Heard = { view, node: view.node, told: tell(view), parent, children: [] };
    const add = (from: AndroidView) => {
      for (const child of from.children.toSorted(inOrder)) {
        if (!isShown(child)) continue;
        if (child.props.importantForAccessibility === 'no-hide-descendants') continue;
        if (isImportant(child)) heard.children.push(hear(child, heard));
        else add(child);
      }
    };
    add(view);
    for (const link of isText(view) ? linksIn(view.node) : []) {
      if (textOf(link) === heard.told.text) continue;
      const told: Told = {
        ...heard.told,
        text: textOf(link),
        role: 'link',
        isReachable: true,
        isPressable: true,
      };
      heard.children.push({ view, node: link, told, parent: heard, children: [] });
    }
    return heard;
  }
  return hear(root, null);
}

const VIEW_ROLES: Record<string, string> = {
  AndroidTextInput: 'edit',
  AndroidSwitch: 'switch',
  AndroidProgressBar: 'progressbar',
  RCTImageView: 'image',
  RNCWebView: 'webview',
};
const PRESSED_ROLES = ['button', 'imagebutton', 'togglebutton'];
/** What React Native makes of the web's names. */
const ROLES: Record<string, string | null> = {
  status: null,
  heading: 'header',
  img: 'image',
  searchbox: 'search',
  slider: 'adjustable',
};

const roleOf = ({ role, accessibilityRole }: ViewProps): string | null =>
  role ? (role in ROLES ? ROLES[role]! : role) : (accessibilityRole?.toLowerCase() ?? null);

export const isLive = ({ accessibilityLiveRegion = 'none' }: ViewProps) =>
  accessibilityLiveRegion !== 'none';

export const textOf = ({ viewName, props, children }: ViewNode): string =>
  viewName === 'RCTRawText' ? (props.text ?? '') : children.map(textOf).join('');

const descriptionOf = ({ accessibilityLabel, accessibilityState, accessibilityValue }: ViewProps) =>
  [
    accessibilityLabel,
    accessibilityState?.checked === 'mixed' && 'mixed',
    accessibilityState?.busy && 'busy',
    accessibilityValue?.text,
  ]
    .filter(Boolean)
    .join(', ');

function labelOf({ accessibilityLabelledBy }: ViewProps, window: AndroidView): string | undefined {
  const id = [accessibilityLabelledBy].flat()[0];
  if (!id) return undefined;
  const label = [...everyView(window)].find(({ props }) => props.nativeID === id);
  return label && (label.props.accessibilityLabel ?? textOf(label.node));
}

const linksIn = (node: ViewNode): ViewNode[] =>
  node.children.flatMap((child) => {
    if (child.viewName !== 'RCTVirtualText') return [];
    return roleOf(child.props) === 'link' ? [child] : linksIn(child);
  });

function shiftOf({ transform }: ViewProps): Point {
  const steps = (Array.isArray(transform) ? transform : []) as Record<string, number>[];
  const sum = (name: string) => steps.reduce((all, step) => all + (step[name] ?? 0), 0);
  return { x: sum('translateX'), y: sum('translateY') };
}
