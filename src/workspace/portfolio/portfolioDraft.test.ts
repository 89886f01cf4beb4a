import type { PortfolioItem } from '@/core/records/people';
import { changedFields, draftFields, itemToDraft, parseTools } from './portfolioDraft';

const numbers = Array.from({ length: 15 }, (_, place) => `T${place}`);

test.each([
  ['Figma, figma,Blender، Photoshop', ['Figma', 'Blender', 'Photoshop']],
  [' ,، , ', []],
  ['x'.repeat(40), ['x'.repeat(30)]],
  [numbers.join(), numbers.slice(0, 12)],
])('"%s"', (typed, tools) => {
  expect(parseTools(typed)).toEqual(tools);
});

const item: PortfolioItem = {
  id: 'p1',
  title_ar: 'متجر',
  title_en: 'Shop',
  description_ar: null,
  description_en: 'A shop',
  category_id: 'c1',
  category: { name_ar: 'تقنية', name_en: 'Tech' },
  service_id: null,
  service: null,
  tools: ['A|B', 'C'],
  media_url: 'https://youtu.be/x',
  images: [],
};

test.each([
  ['nothing', {}, {}],
  ['blanks around', { titleEn: ' Shop ', descAr: '  ' }, {}],
  ['a text that goes', { descEn: ' ', mediaUrl: '' }, { description_en: null, media_url: null }],
  ['no category', { categoryId: null }, { category_id: null }],
  ['tools that only look the same when joined', { toolsRaw: 'A, B|C' }, { tools: ['A', 'B|C'] }],
  ['the order of tools', { toolsRaw: 'C, A|B' }, { tools: ['C', 'A|B'] }],
])('of %s the server hears what has changed', (_what, typed, changes) => {
  expect(changedFields(draftFields({ ...itemToDraft(item), ...typed }), item)).toEqual(changes);
});
