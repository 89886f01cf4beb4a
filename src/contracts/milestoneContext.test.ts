import { milestoneContextLine } from './milestoneContext';

it.each([
  [
    { contractTitle: ' Shop ', milestoneNumber: 2, milestoneCount: 5, sellerName: 'Ali' },
    false,
    'Shop · Milestone 2 of 5 · Seller: Ali',
  ],
  [
    { milestoneNumber: 2, milestoneCount: 5, sellerName: 'Ali' },
    true,
    'المرحلة ٢ من ٥ · البائع: \u2068Ali\u2069',
  ],
  [{ contractTitle: 'Shop', milestoneNumber: 3, milestoneCount: 2 }, false, 'Shop'],
  [{ contractTitle: '  ', milestoneNumber: 0, milestoneCount: 2 }, false, null],
])('%j', (given, ar, line) => {
  expect(milestoneContextLine({ ...given, ar })).toBe(line);
});
