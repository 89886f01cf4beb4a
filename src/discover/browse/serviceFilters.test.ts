import { EVERYTHING, narrowsList, savedSearchFilters, serviceQuery } from './browseCriteria';
import { cleanFilters } from './savedSearches';
import { activeFilterCount, priceFilterLabel } from './serviceFilters';

test.each([
  [{}, 0, null],
  [{ minPrice: 0 }, 1, 'From 0 IQD'],
  [{ minPrice: 5000, maxPrice: 20_000 }, 1, '5,000 to 20,000 IQD'],
  [{ sortBy: 'newest', maxPrice: 1000, onlineOnly: true }, 3, 'Up to 1,000 IQD'],
] as const)('%j counts %i', (changes, count, label) => {
  const criteria = { ...EVERYTHING, ...changes };
  expect(activeFilterCount(criteria)).toBe(count);
  expect(priceFilterLabel(criteria.minPrice, criteria.maxPrice)).toBe(label);
  expect(narrowsList(criteria)).toBe(count > 0);
});

test('only what is set is asked for, a price of 0 included', () => {
  const sent = (changes: object) =>
    JSON.parse(JSON.stringify(serviceQuery({ ...EVERYTHING, ...changes }, 2)));
  expect(sent({})).toEqual({ page: 2, page_size: 20, sort_by: 'relevance' });
  expect(sent({ query: 'logo', minPrice: 0, onlineOnly: true, categoryId: 'c' })).toEqual({
    page: 2,
    page_size: 20,
    sort_by: 'relevance',
    q: 'logo',
    category_id: 'c',
    min_price: 0,
    online_only: true,
  });
});

test('a saved search leaves out who is online, and what says nothing', () => {
  const online = { ...EVERYTHING, onlineOnly: true };
  expect(cleanFilters(savedSearchFilters(online))).toEqual({ sort_by: 'relevance' });
  expect(cleanFilters({ category_id: '', min_price: undefined })).toBeNull();
  expect(cleanFilters({ category_id: '', min_price: 0 })).toEqual({ min_price: 0 });
});
