import type { SavedSearch } from '@/core/records/services';
import { bidiIsolate } from '@/core/words';
import { searchTitle } from './savedSearchTexts';

const search = (fields: object) =>
  ({ name: null, search_type: 'service', query: null, filters: null, ...fields }) as SavedSearch;

test.each([
  [{}, 'Services'],
  [{ query: 'logo', filters: { max_price: 5000 } }, 'Services · «logo» · Up to 5,000 IQD'],
  [{ search_type: 'job', filters: { budget_min: 10000 } }, 'Projects · From 10,000 IQD'],
  [{ filters: { min_price: 0, max_price: 9000, sort_by: 'rating' } }, 'Services · Up to 9,000 IQD'],
  [{ filters: { min_price: 10000, max_price: 9e5 } }, 'Services · 10,000 to 900,000 IQD'],
  [{ filters: { min_price: '10', max_price: '20', category_id: 'c' } }, 'Services'],
])('%p', (fields, expected) => {
  expect(searchTitle(search(fields))).toBe(expected.replace('logo', bidiIsolate('logo')));
});

test('an empty name is no title', () => {
  expect(searchTitle(search({ name: '' }))).toBe('Services');
  expect(searchTitle(search({ name: 'Logos' }))).toBe('Logos');
});
