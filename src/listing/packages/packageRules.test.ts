import { emptyPackage, initialPackageDrafts, type PackageDraft } from './packageDrafts';
import {
  firstPackageError,
  MAX_PACKAGE_PRICE,
  validatePackageDraft,
  validatePackageDrafts,
} from './packageRules';

const GOOD: PackageDraft = {
  ...emptyPackage(true),
  name: 'One logo',
  description: 'Three concepts and two revisions',
  price: '25000',
};
const faults = (changes: Partial<PackageDraft>, enforced = true) =>
  Object.values(validatePackageDraft({ ...GOOD, ...changes }, enforced));

test.each<[Partial<PackageDraft>, RegExp | null]>([
  [{}, null],
  [{ name: '  ' }, /name is required/],
  [{ name: '  ab  ' }, /name: at least 3/],
  [{ name: 'x'.repeat(80) }, null],
  [{ name: 'x'.repeat(81) }, /name: at most 80/],
  [{ description: '' }, /description is required/],
  [{ description: 'x'.repeat(19) }, /is 19 characters/],
  [{ description: 'x'.repeat(501) }, /description: at most 500/],
  [{ price: '' }, /at least 5,000 IQD/],
  [{ price: '4999' }, /at least 5,000 IQD/],
  [{ price: '5000' }, null],
  [{ price: String(MAX_PACKAGE_PRICE) }, null],
  [{ price: String(MAX_PACKAGE_PRICE + 1) }, /above the allowed limit/],
  [{ deliveryDays: '0' }, /1 to 365 days/],
  [{ deliveryDays: '' }, /1 to 365 days/],
  [{ deliveryDays: '365' }, null],
  [{ deliveryDays: '366' }, /1 to 365 days/],
  [{ revisions: '' }, null],
  [{ revisions: '-1' }, null],
  [{ revisions: '99' }, null],
  [{ revisions: '100' }, /0 to 99/],
  [{ revisions: '-2' }, /0 to 99/],
  [{ features: 'x\n\n'.repeat(10) }, null],
  [{ features: 'x\n'.repeat(11) }, /10 features at most/],
])('%j', (changes, message) => {
  expect(faults(changes)).toEqual(message ? [expect.stringMatching(message)] : []);
});

test('a short description passes where it is not enforced', () => {
  expect(faults({ description: 'short' }, false)).toEqual([]);
});

test('only what is offered is checked, and the first fault stands for all', () => {
  const drafts = initialPackageDrafts();
  const errorsOf = (changes: object) =>
    validatePackageDrafts({ ...drafts, ...changes }, () => true);
  expect(Object.keys(errorsOf({}).basic ?? {})).toEqual(['name', 'description', 'price']);
  expect(errorsOf({ basic: GOOD, standard: { ...GOOD, enabled: false, price: '' } })).toEqual({});

  const later = { premium: emptyPackage(true), basic: { ...GOOD, enabled: false, price: '1' } };
  expect(firstPackageError(errorsOf(later))).toBe('Basic package: Price: at least 5,000 IQD.');
  expect(firstPackageError(errorsOf({ basic: GOOD }))).toBeNull();
});
