import type { BuyerRequest, BuyerRequestOffer } from '@/core/records/projects';
import {
  canDecideOffer,
  daysUntilExpiry,
  formatBudgetRange,
  REQUEST_STATUS_META,
  sortOffersForBuyer,
  statusMark,
} from './requestRules';

const DAY_MS = 86_400_000;
const NOW = Date.parse('2027-03-01T09:00:00Z');

test.each([
  [1, 1],
  [DAY_MS, 1],
  [DAY_MS + 1, 2],
  [0, 0],
  [-DAY_MS, 0],
  [Number.NaN, 0],
])('%s ms before it expires', (left, days) => {
  const expiry = Number.isNaN(left) ? 'soon' : new Date(NOW + left).toISOString();
  expect(daysUntilExpiry(expiry, NOW)).toBe(days);
});

test('a budget with one end or two', () => {
  expect(formatBudgetRange(50_000, 50_000, false)).toBe('50,000 IQD');
  expect(formatBudgetRange(50_000, 75_000, false)).toBe('50,000 – 75,000 IQD');
  expect(formatBudgetRange(50_000, 75_000, true)).toBe('٥٠٬٠٠٠ – ٧٥٬٠٠٠ د.ع');
});

test('offers that wait come first, the newest before the older', () => {
  const offer = (id: string, status: BuyerRequestOffer['status'], day: number) =>
    ({ id, status, created_at: `2027-02-0${day}T10:00:00Z` }) as BuyerRequestOffer;
  const offers = [
    offer('declined', 'rejected', 9),
    offer('old', 'pending', 1),
    offer('new', 'pending', 5),
  ];
  expect(sortOffersForBuyer(offers).map(({ id }) => id)).toEqual(['new', 'old', 'declined']);
  expect(offers[0]?.id).toBe('declined');
});

test.each<[offer: BuyerRequestOffer['status'], request: BuyerRequest['status'], can: boolean]>([
  ['pending', 'open', true],
  ['pending', 'filled', false],
  ['accepted', 'open', false],
])('a %s offer on a request that is %s can be decided: %s', (offer, request, can) => {
  expect(canDecideOffer({ status: offer }, { status: request })).toBe(can);
});

test('a status from a newer server speaks for itself', () => {
  const status = 'paused' as BuyerRequest['status'];
  expect(statusMark(REQUEST_STATUS_META, status, 'muted')).toEqual({
    label: 'paused',
    tone: 'muted',
  });
});
