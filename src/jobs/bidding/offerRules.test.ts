import { type OfferForm, offerChanges, offerOf } from './offerRules';

const SENT = { bid_amount: 150_000, estimated_duration: '2 weeks', cover_letter: 'Short.' };
const LETTER = 'x'.repeat(50);

test.each<[typed: Partial<OfferForm>, outcome: object]>([
  [{}, { changes: {} }],
  [{ price: '١٥٠٬٠٠٠' }, { changes: {} }],
  [{ price: '140,000', duration: ' ', letter: '' }, { changes: { bid_amount: 140_000 } }],
  [{ price: '4,999' }, { problem: 'The lowest price is 5,000 IQD.' }],
  [{ price: '5000.50' }, { problem: 'The lowest price is 5,000 IQD.' }],
  [{ letter: 'x'.repeat(30) }, { problem: 'The cover letter is at least 50 characters.' }],
  [
    { duration: ' 10 days ', letter: ` ${LETTER} ` },
    { changes: { estimated_duration: '10 days', cover_letter: LETTER } },
  ],
])('an offer changed to %j', (typed, outcome) => {
  expect(offerChanges({ ...offerOf(SENT), ...typed }, SENT)).toEqual(outcome);
});
