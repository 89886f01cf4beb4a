// What stands on the phone's screen, in the words in which a journey asks for it.
import type { Phone } from '../phone';
import type { ViewNode } from '../tree';
import type { Place, Words } from './page';
import { dialogWindow, type Seen, shadeWindow } from './systemWindows';
import { complaintsOf } from './watch';

const ROLES: Record<string, string> = {
  header: 'heading',
  image: 'img',
  imagebutton: 'button',
  search: 'searchbox',
  togglebutton: 'button',
  adjustable: 'slider',
};
const VIEW_ROLES: Record<string, string> = {
  AndroidTextInput: 'textbox',
  RCTModalHostView: 'dialog',
  AndroidSwitch: 'switch',
  // A browser has a button where a phone is pulled.
  AndroidSwipeRefreshLayout: 'button',
};

const plain = (text: string) => text.replace(/[\s\u00a0]+/g, ' ').trim();

/** Playwright's rules: parts of a text count, and capitals don't, unless it has to be exact. */
export function says(given: string | undefined, wanted: Words, exact = false): boolean {
  const text = plain(given ?? '');
  if (wanted instanceof RegExp) return wanted.test(text);
  return exact ? text === plain(wanted) : text.toLowerCase().includes(plain(wanted).toLowerCase());
}

export const isTextView = ({ viewName }: ViewNode) => /Text$/.test(viewName);
export const stateOf = ({ props }: ViewNode) => props.accessibilityState ?? {};
const isHidden = ({ props }: ViewNode) =>
  props.display === 'none' || props.importantForAccessibility === 'no-hide-descendants';

export function roleOf({ viewName, props }: ViewNode): string | undefined {
  const role = props.role ?? props.accessibilityRole;
  return (
    VIEW_ROLES[viewName] ??
    (role ? (ROLES[role] ?? role) : viewName === 'RCTImageView' ? 'img' : undefined)
  );
}

/** All words in a view; `between` stands between those of two boxes. */
export function textOf(node: ViewNode, between = ' '): string {
  if (node.viewName === 'RCTRawText') return node.props.text ?? '';
  return node.children.map((one) => textOf(one, between)).join(isTextView(node) ? '' : between);
}

/** What can be read, a line for each text. */
export function linesOf(node: ViewNode): string {
  if (node.props.display === 'none' || node.viewName === 'AndroidTextInput') return '';
  if (isTextView(node)) return textOf(node);
  return node.children.map(linesOf).filter(Boolean).join('\n');
}

function spoken(node: ViewNode): string {
  if (isHidden(node)) return '';
  if (node.props.accessibilityLabel) return node.props.accessibilityLabel;
  if (node.viewName === 'RCTRawText') return node.props.text ?? '';
  return node.children.map(spoken).join(isTextView(node) ? '' : ' ');
}

export class Screen {
  /** What went wrong so far, each thing once. */
  readonly complaints = new Set<string>();

  constructor(private readonly phoneNow: () => Phone) {}

  /** Another one after the app was started again. */
  get phone(): Phone {
    return this.phoneNow();
  }

  /** The app's windows, the topmost last, and above them those of the system. */
  all(): Seen {
    const { fabric, left, alert, shade } = this.phone;
    const children: Seen[] = fabric.tree && !left ? [...this.phone.windows()] : [];
    if (alert) children.push(dialogWindow(alert));
    if (shade.length > 0) children.push(shadeWindow(this.phone));
    return { tag: 0, viewName: 'Screen', props: {}, children };
  }

  /** The label that React Native ties to a field, or that the view brings itself. */
  labelOf({ props }: ViewNode): string | undefined {
    if (props.accessibilityLabel) return props.accessibilityLabel;
    const id = [props.accessibilityLabelledBy].flat()[0];
    if (!id) return undefined;
    const find = (node: ViewNode): ViewNode | undefined =>
      node.props.nativeID === id ? node : node.children.map(find).find(Boolean);
    const label = find(this.all());
    return label && textOf(label);
  }

  nameOf(node: ViewNode): string {
    if (node.viewName === 'AndroidSwipeRefreshLayout') return this.phone.rtl ? 'تحديث' : 'Refresh';
    const own = this.labelOf(node);
    if (own) return own;
    return node.viewName === 'AndroidTextInput' ? (node.props.placeholder ?? '') : spoken(node);
  }

  /** Of a list that keeps its reader's place. */
  isRow({ tag }: Seen): boolean {
    const { fabric } = this.phone;
    const content = fabric.parentOf(tag);
    const list = content && fabric.parentOf(content.tag);
    return Boolean(list?.props.maintainVisibleContentPosition);
  }

  private *above(node: Seen): Generator<ViewNode> {
    const { fabric } = this.phone;
    for (let at = fabric.find(node.tag); at; at = fabric.parentOf(at.tag)) yield at;
  }

  /** Out of reach for a screen reader: by a view around it, or by a window above it. */
  isCovered(node: Seen): boolean {
    if (node.isSystem) return false;
    const top = this.phone.windows().at(-1);
    for (const at of this.above(node)) {
      if (at === top) return false;
      if (isHidden(at) || at.viewName === 'RCTModalHostView') return true;
    }
    return true;
  }

  isVisible(node: Seen): boolean {
    if (node.isSystem) return true;
    for (const { props } of this.above(node)) {
      if (props.display === 'none' || props.opacity === 0) return false;
    }
    if (node.viewName === 'RCTVirtualText' || node.viewName === 'RCTModalHostView') return true;
    const place = this.phone.fabric.placeOf(node.tag);
    return Boolean(place && place.width > 0 && place.height > 0);
  }

  /** How much of a view the lists around it and the window leave to be seen, from 0 to 1. */
  shareInView(node: Seen): number {
    const place = this.placeOf(node);
    if (!place || !this.isVisible(node)) return 0;
    const { width, height } = this.phone.settings;
    let [left, top, right, bottom] = [0, 0, width, height];
    for (const { viewName, tag } of this.above(node)) {
      const frame =
        /ScrollView$/.test(viewName) && tag !== node.tag && this.phone.fabric.placeOf(tag);
      if (!frame) continue;
      [left, top] = [Math.max(left, frame.x), Math.max(top, frame.y)];
      right = Math.min(right, frame.x + frame.width);
      bottom = Math.min(bottom, frame.y + frame.height);
    }
    const wide = Math.min(right, place.x + place.width) - Math.max(left, place.x);
    const high = Math.min(bottom, place.y + place.height) - Math.max(top, place.y);
    return wide > 0 && high > 0 ? (wide * high) / (place.width * place.height) : 0;
  }

  placeOf(node: Seen): Place | null {
    const place = this.phone.fabric.placeOf(node.tag);
    return place && { ...place };
  }

  watch(): void {
    for (const complaint of complaintsOf(this.phone)) this.complaints.add(complaint);
  }

  /** What stands in a field. */
  valueOf = ({ tag }: Seen): string => this.phone.fabric.stateOf(tag).text ?? '';

  focusedField(): ViewNode {
    const field = this.phone.fabric.find(this.phone.focused);
    if (!field) throw new Error('No field is chosen');
    return field;
  }

  /** Of the phone's keyboard. What is typed goes to the end anyway. */
  async pressKey(key: string): Promise<void> {
    if (key === 'End') return;
    if (key !== 'Enter') throw new Error(`Only a browser has the key "${key}"`);
    const field = this.focusedField();
    await this.phone.type(field, this.valueOf(field), { submit: true });
  }
}
