// What TalkBack says of a screen, swipe by swipe, and what it announces. Rules from its published
// source: AccessibilityNodeInfoUtils, TreeNodesDescription, EditTextDescription.
import type { Phone } from '../phone';
import type { ViewNode } from '../tree';
import { accessibilityTree, type Heard, isLive, textOf } from './accessibilityTree';
import { androidViews, everyView, isScroller, isText } from './androidViews';

const ROLE_NAMES: Record<string, string> = {
  edit: 'edit box',
  search: 'edit box',
  checkbox: 'check box',
  radio: 'radio button',
  togglebutton: 'switch',
  adjustable: 'seek control',
  header: 'heading',
  progressbar: 'progress bar',
  radiogroup: 'radio group',
  tablist: 'tab list',
  none: '',
  webview: 'web page',
};

const join = (parts: (string | false | undefined)[]) => parts.filter(Boolean).join(', ');
const hasWords = ({ told }: Heard) =>
  Boolean(told.description || told.text || told.hint || told.role === 'webview');
const hasState = ({ told }: Heard) => told.checked !== undefined || told.value !== undefined;
const isListItem = ({ parent }: Heard) => Boolean(parent && isScroller(parent.view));

/** Something is said of it, or of what can't be reached by itself within it. */
const speaks = (heard: Heard): boolean =>
  hasWords(heard) ||
  hasState(heard) ||
  // The rows of a list speak for themselves.
  heard.children.some((child) => !child.told.isReachable && !isListItem(child) && speaks(child));

const takesFocus = (heard: Heard) => heard.told.isReachable || (isListItem(heard) && speaks(heard));

function isStop(heard: Heard): boolean {
  if (!heard.parent) return false;
  if (takesFocus(heard)) return heard.children.length === 0 || speaks(heard);
  for (let at = heard.parent; at.parent; at = at.parent) if (takesFocus(at)) return false;
  return hasWords(heard) || hasState(heard);
}

export function say(heard: Heard, withAll = false): string {
  const { told, children } = heard;
  const { checked, expanded } = told;
  const name =
    told.hidden !== undefined
      ? join([told.description, told.hidden ? `${told.hidden} characters` : told.text])
      : told.role === 'edit'
        ? told.text || told.description
        : told.description || told.text;
  const inner = told.description ? [] : children.filter((one) => withAll || !takesFocus(one));
  const isSwitch = told.role === 'switch';
  return join([
    name,
    told.role !== null && (ROLE_NAMES[told.role] ?? told.role),
    ...inner.map((one) => say(one, withAll)),
    checked !== undefined &&
      (isSwitch ? (checked ? 'on' : 'off') : checked ? 'checked' : 'not checked'),
    expanded !== undefined && (expanded ? 'expanded' : 'collapsed'),
    told.value !== undefined && String(told.value),
    told.hint !== name && told.hint,
    told.tip !== name && told.tip,
    told.labelledBy && `for ${told.labelledBy}`,
    told.isSelected && 'selected',
    told.isDisabled && 'disabled',
  ]);
}

export const stopsIn = (heard: Heard): Heard[] => [
  ...(isStop(heard) ? [heard] : []),
  ...heard.children.flatMap(stopsIn),
];

/** The topmost window. */
export const hear = (phone: Phone) => accessibilityTree(phone, phone.windows().at(-1)!);
const stopsOf = (phone: Phone) => stopsIn(hear(phone));

/** All that a person hears of the topmost window, in the order of their swipes. */
export const read = (phone: Phone): string[] => stopsOf(phone).map((stop) => say(stop));

/** Two of a name may lead to the same place. */
const MOST_ALIKE = 2;

/** Words that seem to be buttons, and buttons that nobody can tell apart by ear. */
export function puzzling(phone: Phone): string[] {
  const pressed = stopsOf(phone).filter(({ told }) => told.isPressable);
  const words = pressed.filter(({ told, view }) => isText(view) && told.role !== 'link');
  const names = pressed.filter(({ told }) => told.role === 'button').map((stop) => say(stop));
  const alike = names.filter((name) => names.filter((one) => one === name).length > MOST_ALIKE);
  return [...words.map((stop) => say(stop)), ...new Set(alike)];
}

export interface Unheard {
  kind: 'unheard news' | 'unheard name';
  words: string;
  path: string;
}

/** Live regions, names and states that the app gives its views, and Android never gets. */
export function unheard(phone: Phone): Unheard[] {
  const window = phone.windows().at(-1)!;
  const views = [...everyView(androidViews(phone, window))];
  const kept = new Map(views.map((view) => [view.node.tag, view]));
  const found: Unheard[] = [];
  const look = (node: ViewNode) => {
    const { tag, viewName, props, children } = node;
    if (props.display === 'none' || props.importantForAccessibility === 'no-hide-descendants')
      return;
    if (viewName === 'RCTModalHostView' && node !== window) return;
    const view = kept.get(tag);
    const add = (kind: Unheard['kind']) => {
      const words = props.accessibilityLabel ?? textOf(node);
      found.push({ kind, words, path: phone.fabric.pathOf(tag) });
    };
    if (isLive(props) && (!view || view.isEmptied)) add('unheard news');
    const said = [props.accessibilityLabel, props.accessibilityValue?.text];
    const hasSaid = [...said, ...Object.values(props.accessibilityState ?? {})].some(Boolean);
    if (viewName === 'RCTView' && hasSaid && !view) add('unheard name');
    children.forEach(look);
  };
  look(window);
  return found;
}
