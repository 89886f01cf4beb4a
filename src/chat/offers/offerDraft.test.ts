import type { CustomOfferDraft } from '@/core/api/messagesApi';
import { formOf, NEW_OFFER, type OfferForm, offerFrom, priceHint } from './offerDraft';

const GOOD: OfferForm = { service: 's1', price: '25000', days: '5', description: ' Three pages ' };
const read = (typed: Partial<OfferForm>) => offerFrom({ ...GOOD, ...typed }, 's1');

test.each([
  [{ price: '٢٥٬٠٠٠' }, { price_iqd: 25_000 }],
  [{ price: '25,000' }, { price_iqd: 25_000 }],
  [{ price: '5000' }, { price_iqd: 5000 }],
  [{ price: '10000000' }, { price_iqd: 10_000_000 }],
  [{ days: '٥' }, { delivery_days: 5 }],
  [{ days: '7 days' }, { delivery_days: 7 }],
  [{ description: ` ${'x'.repeat(10)} ` }, { description: 'x'.repeat(10) }],
])('an offer with %j', (typed, sent) => {
  expect(read(typed)).toMatchObject(sent);
});

test.each([
  { price: '4999' },
  { price: '10000001' },
  { price: '25000.50' },
  { price: '' },
  { days: '0' },
  { days: '91' },
  { days: '' },
  { days: 'in 5' },
  { description: ` ${'x'.repeat(9)} ` },
])('no offer with %j', (typed) => {
  expect(read(typed)).toBeNull();
});

test('an offer from before may lack its words and its days', () => {
  const form = formOf({ service_id: 's1', price_iqd: 25_000 } as CustomOfferDraft);
  expect(offerFrom(form, 's1')).toBeNull();
  expect(form).toEqual({ ...NEW_OFFER, service: 's1', price: '25000' });
});

test.each([
  ['', '5,000 to 10,000,000 IQD'],
  ['4999', '5,000 to 10,000,000 IQD'],
  ['25000.50', '5,000 to 10,000,000 IQD'],
  ['25000', 'You receive 22,500 IQD after the 10% platform fee.'],
  ['10000001', 'Max 10,000,000 IQD'],
])('what stands below the price "%s"', (price, hint) => {
  expect(priceHint({ ...NEW_OFFER, price })).toBe(hint);
});
