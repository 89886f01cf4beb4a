// Playwright's expectations of a locator, held against the phone's views.
import type { PhoneLocator } from './locator';
import type { Words } from './page';
import { until } from './patience';
import { says, stateOf, textOf } from './screen';

type Timing = { timeout?: number };

/** A text may be asked for with nothing between two boxes, as a browser reads it, or with a space. */
function reads(locator: PhoneLocator, wanted: Words, exact: boolean): boolean {
  const node = locator.need();
  return says(textOf(node), wanted, exact) || says(textOf(node, ''), wanted, exact);
}

/**
 * A view without the prop counts as editable; an explicit false alone makes it not so, and by that
 * also disabled.
 */
const isEditable = (locator: PhoneLocator) => locator.need().props.editable !== false;
const isDisabled = (locator: PhoneLocator) =>
  Boolean(stateOf(locator.need()).disabled) || !isEditable(locator);

/**
 * Each check looks once and answers yes or no; the waiting is done in `matchers`. A check added
 * here gets its matcher, its `not` and its types by itself.
 */
const CHECKS = {
  toBeVisible: (locator: PhoneLocator, _timing?: Timing) =>
    locator.screen.isVisible(locator.need()),
  // Passes too when nothing is found, since `every` holds for an empty list.
  toBeHidden: (locator: PhoneLocator, _timing?: Timing) =>
    locator.look().every((node) => !locator.screen.isVisible(node)),
  toBeAttached: (locator: PhoneLocator) => Boolean(locator.find()),
  // Some part must be in view even with a ratio of 0. The hundredth forgives rounding: for 0.5 a
  // share of 0.495 passes and 0.48 fails. A view that is not found has a share of 0.
  toBeInViewport: (locator: PhoneLocator, { ratio = 0 }: { ratio?: number } & Timing = {}) => {
    const node = locator.find();
    const share = node ? locator.screen.shareInView(node) : 0;
    return share > 0 && share > ratio - 0.01;
  },
  toBeDisabled: isDisabled,
  toBeEnabled: (locator: PhoneLocator) => !isDisabled(locator),
  toBeEditable: isEditable,
  // A view that tells no checked state counts as unchecked, so `{ checked: false }` passes for it.
  toBeChecked: (locator: PhoneLocator, { checked = true } = {}) =>
    Boolean(stateOf(locator.need()).checked) === checked,
  toBeFocused: (locator: PhoneLocator) => locator.screen.phone.focused === locator.need().tag,
  toHaveCount: (locator: PhoneLocator, count: number) => locator.look().length === count,
  toHaveValue: (locator: PhoneLocator, value: Words) =>
    says(locator.screen.valueOf(locator.need()), value, true),
  toHaveText: (locator: PhoneLocator, words: Words, _timing?: Timing) =>
    reads(locator, words, true),
  toContainText: (locator: PhoneLocator, words: Words) => reads(locator, words, false),
  toHaveAccessibleName: (locator: PhoneLocator, name: Words) =>
    says(locator.screen.nameOf(locator.need()), name, true),
  toHaveAttribute: (locator: PhoneLocator, name: string, value: string) =>
    locator.attributeOf(locator.need(), name) === value,
};

type Checks = typeof CHECKS;
/**
 * The checks' own signatures without the locator, and with a promise for the boolean.
 */
type Matchers = {
  [Name in keyof Checks]: Checks[Name] extends (
    locator: PhoneLocator,
    ...given: infer Given
  ) => boolean
    ? (...given: Given) => Promise<void>
    : never;
};
export type Expectations = Matchers & { not: Matchers };

/**
 * With `wanted` false a check must answer false to pass. One that throws is not turned round: the
 * error reaches `until` just as a failed match does.
 */
function matchers(locator: PhoneLocator, wanted: boolean): Matchers {
  const told = (name: string, given: unknown[]) =>
    `expect(${locator})${wanted ? '' : '.not'}.${name}(${given.map(String).join(', ')})`;
  const made = Object.entries(CHECKS).map(([name, check]) => {
    const hold = check as (locator: PhoneLocator, ...given: unknown[]) => boolean;
    // The timeout is sought on the last argument, whatever that is. `toHaveText('a', { timeout:
    // 500 })` gives 500; after `toHaveCount(2)` the number has no such property, and `until` gets
    // undefined.
    const match = (...given: unknown[]) =>
      until(
        () => {
          if (hold(locator, ...given) === wanted) return;
          throw new Error(`${told(name, given)}\nFound: ${locator.found()}`);
        },
        (given.at(-1) as Timing | undefined)?.timeout,
      );
    return [name, match];
  });
  return Object.fromEntries(made);
}

export const expectations = (locator: PhoneLocator): Expectations => ({
  ...matchers(locator, true),
  not: matchers(locator, false),
});
