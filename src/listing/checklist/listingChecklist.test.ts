import { emptyPackage, type PackageDrafts } from '../packages/packageDrafts';
import {
  bulletLines,
  type ChecklistInput,
  failingHard,
  firstMissingField,
  listingChecklist,
  sendBlockers,
} from './listingChecklist';
import { checklistPackages, packagesWithoutQuantity } from './packageContents';
import { realContentLength } from './realContent';
import { isMultiServiceTitle } from './titleNouns';

const pack = (changes = {}) => ({
  ...emptyPackage(true),
  price: '10000',
  description: 'شعار',
  ...changes,
});
const packages = (drafts: Partial<PackageDrafts>) =>
  checklistPackages({
    basic: pack(),
    standard: emptyPackage(),
    premium: emptyPackage(),
    ...drafts,
  });

const COMPLETE: ChecklistInput = {
  title: 'تصميم شعار احترافي',
  description: 'وصف واضح '.repeat(20),
  tags: ['شعار', 'هوية', 'تصميم'],
  imageCount: 3,
  packages: packages({ basic: pack({ description: '٣ مقترحات' }) }),
  categorySlug: 'design-creative',
  deliverables: { formats: ['png'], source_files: null, quantity_note: null },
  requireDeliverables: true,
};
const open = (changes: Partial<ChecklistInput>) =>
  listingChecklist({ ...COMPLETE, ...changes })
    .filter(({ done }) => !done)
    .map(({ code }) => code.replace('checklist_', ''));

test.each<[string, Partial<ChecklistInput>, string[]]>([
  ['a complete listing', {}, []],
  ['no pictures and two tags', { imageCount: 0, tags: ['a', ' ', 'b'] }, ['tags', 'images']],
  ['two pictures', { imageCount: 2 }, ['more_images']],
  ['no formats where there is a table', { deliverables: null }, ['deliverables']],
  ['no formats where there is none', { deliverables: null, categorySlug: 'other' }, []],
  [
    'two packages that differ by nothing',
    { packages: packages({ standard: pack() }) },
    ['tier_prices', 'tiers_same', 'quantity'],
  ],
  [
    'a third package with more revisions',
    {
      packages: packages({
        standard: pack({ price: '20000' }),
        premium: pack({ price: '30000', revisions: '3', features: 'صفحة واحدة' }),
      }),
    },
    [],
  ],
  [
    'a published listing that nobody changed',
    {
      live: true,
      changed: { description: false, packages: false },
      description: 'قصير',
      tags: [],
      packages: packages({ standard: pack() }),
      deliverables: null,
      requireDeliverables: false,
    },
    ['add_deliverables'],
  ],
])('still to do for %s', (_what, changes, codes) => {
  expect(open(changes)).toEqual(codes);
});

test('prices are compared with the next lower package on offer, and the first problem is named', () => {
  const priceText = (drafts: Partial<PackageDrafts>) =>
    listingChecklist({ ...COMPLETE, packages: packages(drafts) }).find(
      ({ code }) => code === 'checklist_tier_prices',
    )?.text;
  const cheaper = pack({ price: '8000' });
  expect(priceText({ premium: cheaper })).toBe('The Premium package must cost more than Basic');
  expect(priceText({ standard: cheaper, premium: cheaper })).toBe(
    'The Standard package must cost more than Basic',
  );
  expect(priceText({ premium: pack({ price: '' }) })).toBe(
    'Each higher package costs more than the one below',
  );
});

test.each([
  ['تصميم شعار وترجمة نصوص', true],
  ['تصميم شعار وتصميم بطاقة وتصميم غلاف', true],
  ['Logo design, website', true],
  ['Logo design and printing', false],
  ['تصميم شعار احترافي', false],
  ['أصمم لك شعاراً', false],
  ['Voice-over with video-editing', false],
  [null, false],
])('"%s" joins several services: %s', (title, joins) => {
  expect(isMultiServiceTitle(title)).toBe(joins);
});

test.each([
  ['شعار بثلاثة ألوان', false],
  ['تعديلان', false],
  ['All pages', false],
  ['شعار جميل', true],
  ['A fine design', true],
])('"%s" tells no quantity: %s', (description, isVague) => {
  expect(packagesWithoutQuantity(packages({ basic: pack({ description }) }))).toBe(isVague);
});

test('words that only fill up a description are not counted', () => {
  expect(realContentLength(`logo ${'ab'.repeat(13)} هههههه design`)).toBe('logo design'.length);
  expect(realContentLength('www.aaaaaaa.com')).toBe(15);
});

test('what blocks is said once, and the jump goes to what is highest on the screen', () => {
  const items = listingChecklist({ ...COMPLETE, description: 'قصير', imageCount: 0, tags: [] });
  const order = ['title', 'description', 'images', 'tags'] as const;
  const errors = { description: 'الوصف قصير', title: 'العنوان قصير' };
  const [, tags, images] = failingHard(items).map(({ text }) => text);
  expect(sendBlockers(errors, items, order)).toEqual(['العنوان قصير', 'الوصف قصير', tags, images]);
  expect(firstMissingField({}, items, order)).toBe('description');
  expect(firstMissingField({ tags: 'x' }, items, order)).toBe('tags');
  expect(firstMissingField({}, listingChecklist(COMPLETE), order)).toBeNull();
  expect([bulletLines(['a']), bulletLines(['a', 'b'])]).toEqual(['a', '• a\n• b']);
});
