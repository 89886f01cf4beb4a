import type { ViewNode } from '../tree';
import type { Filter, Locator, Place, Role, RoleOptions, Words } from './page';
import { until } from './patience';
import { isTextView, linesOf, roleOf, type Screen, says, stateOf, textOf } from './screen';
import type { Seen } from './systemWindows';

/** Playwright's locator over the phone's views. */
export class PhoneLocator implements Locator {
  constructor(
    readonly screen: Screen,
    private readonly label: string,
    readonly look: () => Seen[],
  ) {}

  toString = () => this.label;

  private next(label: string, look: () => Seen[]): PhoneLocator {
    return new PhoneLocator(this.screen, `${this.label}.${label}`, look);
  }

  /** All views within these that fit, in the order of the screen; of texts only the innermost. */
  private within(label: string, fits: (node: Seen) => boolean, innermost = false): PhoneLocator {
    return this.next(label, () => {
      const found = new Set<Seen>();
      const search = (node: Seen): boolean => {
        // A window within another's views is found by itself.
        const children = node.children.filter(
          ({ viewName }) => node.viewName === 'Screen' || viewName !== 'RCTModalHostView',
        );
        if (!innermost) {
          for (const child of children) {
            if (fits(child)) found.add(child);
            search(child);
          }
          return false;
        }
        const holds = children.filter(
          (child) => search(child) || (fits(child) && found.add(child)),
        );
        return holds.length > 0;
      };
      this.look().forEach(search);
      return [...found];
    });
  }

  getByRole(role: Role, options: RoleOptions = {}): PhoneLocator {
    const { name, exact, checked, selected, includeHidden, level } = options;
    const found = this.within(`getByRole(${role}, ${name ?? ''})`, (node) => {
      const state = stateOf(node);
      return (
        roleOf(node) === role &&
        (name === undefined || says(this.screen.nameOf(node), name, exact)) &&
        (checked === undefined || Boolean(state.checked) === checked) &&
        (selected === undefined || Boolean(state.selected) === selected) &&
        (includeHidden || !this.screen.isCovered(node))
      );
    });
    // A phone knows no levels: the page's own heading comes first.
    return level === 1 ? found.first() : found;
  }

  getByText = (text: Words, { exact }: { exact?: boolean } = {}) =>
    this.within(
      `getByText(${text})`,
      (node) => isText(node) && says(textOf(node), text, exact),
      true,
    );

  getByLabel = (text: Words, { exact }: { exact?: boolean } = {}) =>
    this.within(`getByLabel(${text})`, (node) => says(this.screen.labelOf(node), text, exact));

  getByPlaceholder = (text: Words, { exact }: { exact?: boolean } = {}) =>
    this.within(`getByPlaceholder(${text})`, ({ props }) => says(props.placeholder, text, exact));

  getByTestId = (id: Words) =>
    this.within(`getByTestId(${id})`, ({ props: { testID = '' } }) =>
      id instanceof RegExp ? id.test(testID) : testID === id,
    );

  locator(selector: string): PhoneLocator {
    if (selector === '[data-row]') return this.within(selector, (node) => this.screen.isRow(node));
    if (!/^\.\.(\/\.\.)*$/.test(selector)) throw new Error(`Only a browser finds "${selector}"`);
    const { fabric } = this.screen.phone;
    const levels = selector.split('/');
    const above = (node: Seen) =>
      levels.reduce<ViewNode | undefined>((at) => at && fabric.parentOf(at.tag), node);
    return this.next(`locator(${selector})`, () => [
      ...new Set(this.look().flatMap((node) => above(node) ?? [])),
    ]);
  }

  filter = ({ hasText, visible }: Filter) =>
    this.next('filter()', () =>
      this.look().filter(
        (node) =>
          (hasText === undefined || says(textOf(node), hasText)) &&
          (visible === undefined || this.screen.isVisible(node) === visible),
      ),
    );

  first = () => this.next('first()', () => this.look().slice(0, 1));
  last = () => this.next('last()', () => this.look().slice(-1));
  nth = (index: number) => this.next(`nth(${index})`, () => this.look().slice(index, index + 1));
  count = async () => this.look().length;
  all = async () => this.look().map((_node, index) => this.nth(index));

  /** The one view that is meant; more than one is a mistake of the journey or of the app. */
  find(): Seen | undefined {
    const found = this.look();
    if (found.length > 1) throw new Error(`${this} means ${found.length} views: ${this.found()}`);
    return found[0];
  }

  need(): Seen {
    const node = this.find();
    if (!node) throw new Error(`${this}: not found`);
    return node;
  }

  private needVisible(): Seen {
    const node = this.need();
    if (!this.screen.isVisible(node)) throw new Error(`${this}: not visible`);
    return node;
  }

  /** For complaints. */
  found = () =>
    this.look()
      .map((node) => {
        const words = `${this.screen.nameOf(node)} ${this.screen.valueOf(node)}`;
        return `${node.viewName} "${words.trim().slice(0, 80)}"`;
      })
      .join(', ') || 'nothing';

  async click({ timeout, double }: { timeout?: number; double?: boolean } = {}): Promise<void> {
    await until(async () => {
      const node = this.needVisible();
      // The app may have started anew since the last try.
      const { phone } = this.screen;
      if (node.isSystem) {
        if (!node.press) throw new Error(`${this}: is no button`);
        await node.press();
        return phone.settle();
      }
      if (node.viewName === 'AndroidSwipeRefreshLayout') return phone.refresh(node);
      if (stateOf(node).disabled) throw new Error(`${this}: disabled`);
      // Nobody presses what has just appeared and still moves.
      await phone.settle(60, 1000);
      this.screen.watch();
      await phone.press(node, { double });
    }, timeout);
  }

  dblclick = () => this.click({ double: true });

  async fill(text: string): Promise<void> {
    await until(() => this.screen.phone.type(this.needVisible(), text));
  }

  async pressSequentially(text: string): Promise<void> {
    const before = await this.inputValue();
    for (let end = 1; end <= text.length; end += 1) await this.fill(before + text.slice(0, end));
  }

  async press(key: string): Promise<void> {
    const node = await until(() => this.need());
    if (node.viewName !== 'AndroidTextInput') return this.click();
    await this.focus();
    return this.screen.pressKey(key);
  }

  async focus(): Promise<void> {
    const { tag } = await until(() => this.needVisible());
    const { phone } = this.screen;
    if (phone.focused !== tag) phone.focus(tag);
    await phone.settle(60);
  }

  async scrollIntoViewIfNeeded(): Promise<void> {
    await this.screen.phone.settle(150, 1500);
    const node = await until(() => this.need());
    await this.screen.phone.bringIntoView(node);
  }

  async waitFor(): Promise<void> {
    await until(() => this.needVisible());
  }

  isVisible = async () => this.look().some((node) => this.screen.isVisible(node));
  textContent = async () => textOf(await until(() => this.need()), '');
  innerText = async () => linesOf(await until(() => this.need()));
  allTextContents = async () => this.look().map((node) => textOf(node, ''));
  inputValue = async () => this.screen.valueOf(await until(() => this.need()));
  getAttribute = async (name: string) => this.attributeOf(await until(() => this.need()), name);
  boundingBox = async (): Promise<Place | null> =>
    this.screen.placeOf(await until(() => this.need()));

  attributeOf(node: Seen, name: string): string | null {
    const [, state] = /^aria-(selected|checked|expanded|busy|disabled)$/.exec(name) ?? [];
    if (state) return String(stateOf(node)[state as 'selected'] ?? null);
    if (name !== 'aria-label') throw new Error(`Only a browser has an attribute "${name}"`);
    return node.props.accessibilityLabel ?? null;
  }
}

const isText = (node: ViewNode) => isTextView(node) && node.viewName !== 'RCTRawText';
