import type { PriceHint } from '@/core/api/servicesApi';
import { priceHelperLine } from '../packages/priceHelper';
import {
  bidHintLine,
  guideBand,
  priceGuideLine,
  priceHintLine,
  priceStatus,
  warningTexts,
} from './priceTexts';

const HINT: PriceHint = {
  available: true,
  typical_price: 50_000,
  typical_low: 25_000,
  typical_high: 75_000,
  scope: 'category',
  low_factor: 0.3,
  high_factor: 3,
};

test.each<[string | number | null, Partial<PriceHint>, string]>([
  ['14999', {}, 'low'],
  ['15000', {}, 'ok'],
  [150_000, {}, 'ok'],
  ['150001', {}, 'high'],
  ['0', {}, 'unknown'],
  ['abc', {}, 'unknown'],
  [null, {}, 'unknown'],
  ['14999', { available: false }, 'unknown'],
  ['14999', { typical_price: 0 }, 'unknown'],
])('a price of %s beside %j is %s', (price, changes, status) => {
  expect(priceStatus(price, { ...HINT, ...changes })).toBe(status);
});

test('what is usual, in words', () => {
  expect(priceHintLine(HINT, 'service')).toBe(
    'Typical starting price in this category: 25,000–75,000 IQD',
  );
  expect(priceHintLine({ ...HINT, typical_high: 25_000, scope: 'platform' }, 'project')).toBe(
    'Typical budget on Nuvel: 25,000 IQD',
  );
  expect(priceHintLine({ ...HINT, available: false }, 'service')).toBe('');
  expect(bidHintLine(HINT)).toBe('Median project budget in this category: 50,000 IQD');
  expect(priceGuideLine(guideBand({ basic: { low: 9999.6, high: 2e4 } }, 'basic'))).toBe(
    'Typical price in this category: 10,000–20,000 IQD',
  );
  const broken = { basic: { low: 1 } } as unknown as { basic: { low: number; high: number } };
  expect(guideBand(broken, 'basic')).toBeNull();
});

test.each([
  ['', HINT, { low: 1000, high: 2000 }, /^Typical price/],
  ['', HINT, null, /^Typical starting price/],
  ['', null, null, /^Minimum 5,000 IQD/],
  ['10000', HINT, null, /^Far below/],
  ['10000', null, null, /^You receive 9,000 IQD/],
  ['4000', null, null, /^$/],
])('below a price of "%s"', (price, hint, band, line) => {
  expect(priceHelperLine(price, hint, band)).toMatch(line);
});

test("the server's warnings in the interface's language", () => {
  expect(
    warningTexts([{ message_en: 'Low' }, { message_ar: 'قليل' }, null, { message_en: 3 }]),
  ).toEqual(['Low']);
  expect(warningTexts({ message_en: 'Low' })).toEqual([]);
});
