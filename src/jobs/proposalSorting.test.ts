import { deliveryDays, serverSort, sortProposals } from './proposalSorting';

it.each([
  ['3 days', 3],
  ['3days', 3],
  ['٣ أيام', 3],
  ['2 weeks', 14],
  ['1.5 months', 45],
  ['2.5 days', 3],
  ['أسبوعين', 14],
  ['شهرين', 60],
  ['يومين', 2],
  ['شهر', 30],
  ['2 شهرين', 60],
  ['2-3 weeks', 7],
  ['5 working days', 1],
  ['1,5 months', 30],
  ['14', null],
  ['asap', null],
  ['', null],
  [undefined, null],
])('reads "%s" as %s days', (duration, days) => {
  expect(deliveryDays(duration)).toBe(days);
});

it.each([
  ['best_match', 'best_match'],
  ['rating', 'rating'],
  ['delivery', 'newest'],
  ['price', 'newest'],
])('asks the server for "%s" as "%s"', (key, sort) => {
  expect(serverSort(key)).toBe(sort);
});

it('orders by rating and by delivery, and leaves equal ones as the server had them', () => {
  const bid = (id: string, avg_rating: number, estimated_duration: string | null) => ({
    id,
    freelancer: { avg_rating },
    estimated_duration,
  });
  const bids = [
    bid('a', 4.8, 'soon'),
    bid('b', 0, 'a week'),
    bid('c', 4.8, null),
    bid('d', 5, '2 days'),
    bid('e', 1, '7 days'),
  ];
  const order = (key: string) => sortProposals(bids, key).map(({ id }) => id);
  expect(order('rating').join('')).toBe('daceb');
  expect(order('delivery').join('')).toBe('dbeac');
  expect(sortProposals(bids, 'bid_low')).toBe(bids);
});
