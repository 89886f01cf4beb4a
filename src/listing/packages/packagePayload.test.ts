import type { ServicePackage } from '@/core/records/services';
import {
  initialPackageDrafts,
  type PackageDrafts,
  packageDraftsDiffer,
  packageDraftsTouched,
} from './packageDrafts';
import {
  buildCreatePackages,
  buildPackageEdits,
  draftsFromPackages,
  packageDescriptionChanged,
} from './packagePayload';

const saved = (tier: ServicePackage['tier'], changes = {}): ServicePackage => ({
  id: tier,
  tier,
  name: ' One logo ',
  description: 'Three concepts',
  price: 25000,
  delivery_days: 5,
  revisions: -1,
  features: ['PNG ', 'Source files'],
  ...changes,
});
const SAVED = [saved('basic'), saved('standard'), saved('custom'), saved('basic', { price: 1 })];

const editsOf = (change: (drafts: PackageDrafts) => void, packages = SAVED) => {
  const drafts = draftsFromPackages(packages);
  change(drafts);
  return buildPackageEdits(drafts, packages);
};

test('the form shows the first package of each tier, as it was saved', () => {
  const { basic, premium } = draftsFromPackages(SAVED);
  expect(basic).toEqual({
    enabled: true,
    name: ' One logo ',
    description: 'Three concepts',
    price: '25000',
    deliveryDays: '5',
    revisions: '-1',
    features: 'PNG \nSource files',
  });
  expect(premium).toEqual(initialPackageDrafts().premium);
  const bare = saved('basic', { description: null, price: Number.NaN, features: undefined });
  expect(draftsFromPackages([bare]).basic).toMatchObject({
    description: '',
    price: '',
    features: '',
  });
});

test.each<[string, (drafts: PackageDrafts) => void, object]>([
  ['nothing changed', () => {}, {}],
  [
    'only blanks changed',
    ({ basic }) => {
      basic.name = 'One logo';
      basic.features = 'PNG\n\n  Source files\n';
    },
    {},
  ],
  [
    'one price',
    ({ standard }) => {
      standard.price = '30000';
    },
    {
      packages: [
        {
          tier: 'standard',
          name: ' One logo ',
          description: 'Three concepts',
          price: 30000,
          delivery_days: 5,
          revisions: -1,
          features: ['PNG ', 'Source files'],
        },
      ],
    },
  ],
  [
    'one taken away, whatever is left in it',
    ({ standard }) => {
      standard.enabled = false;
      standard.price = '';
    },
    { removed_tiers: ['standard'] },
  ],
])('an update with %s', (_what, change, edits) => {
  expect(editsOf(change)).toEqual(edits);
});

test('a new listing sends what it offers; no revisions typed means one', () => {
  const drafts = initialPackageDrafts();
  drafts.basic = { ...drafts.basic, name: ' Logo ', price: ' 5000 ', revisions: '' };
  drafts.standard.name = 'Not offered';
  drafts.premium = { ...drafts.premium, enabled: true, revisions: '0', features: 'a\n\n b ' };
  expect(buildCreatePackages(drafts)).toMatchObject([
    { tier: 'basic', name: 'Logo', price: 5000, revisions: 1, features: [] },
    { tier: 'premium', revisions: 0, features: ['a', 'b'] },
  ]);
});

test('texts of a package that is not offered are no change', () => {
  const drafts = initialPackageDrafts();
  drafts.standard.name = 'Typed once';
  expect(packageDraftsTouched(drafts)).toBe(false);
  drafts.standard.enabled = true;
  expect(packageDraftsTouched(drafts)).toBe(true);
  expect(packageDraftsDiffer(drafts, structuredClone(drafts))).toBe(false);
});

test('a description counts as changed when it is new or reworded', () => {
  const { basic } = draftsFromPackages(SAVED);
  expect(
    packageDescriptionChanged('basic', { ...basic, description: ' Three concepts ' }, SAVED),
  ).toBe(false);
  expect(packageDescriptionChanged('basic', { ...basic, description: 'Four' }, SAVED)).toBe(true);
  expect(packageDescriptionChanged('premium', basic, SAVED)).toBe(true);
});
