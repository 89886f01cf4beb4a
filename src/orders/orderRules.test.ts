import { cardWithdrawableAt, sellerEscrowText, sellerOrderMoney } from './escrowRules';
import { requestRevisionLabel } from './revisionRules';

test.each([
  [250, { fee: 25, net: 225 }],
  [125, { fee: 13, net: 112 }],
  [5, { fee: 1, net: 4 }],
  [Number.NaN, { fee: 0, net: 0 }],
])('of %d dinars the seller gets the rest of the fee', (price, split) => {
  expect(sellerOrderMoney(price)).toEqual(split);
});

test('card earnings can be withdrawn seven whole days after their release, told in Baghdad time', () => {
  const completedAt = '2026-03-01T22:30:00Z';
  expect(cardWithdrawableAt(completedAt)).toBe('2026-03-08T22:30:00.000Z');
  expect(sellerEscrowText('released', false, { completedAt })).toContain('from 9 March');
  expect(sellerEscrowText('released', true)).toContain('بعد ٧ أيام من التحرير');
});

test('an order under review promises no automatic release', () => {
  expect(sellerEscrowText('held', false)).toContain('automatically');
  expect(sellerEscrowText('held', false, { underReview: true })).toBe(
    'Held in escrow by Nuvel until the buyer accepts the delivery.',
  );
});

test.each([
  [-1, 'Request revision (unlimited revisions)'],
  [0, 'Request revision (none left)'],
  [2, 'Request revision (2 left)'],
])('%d revisions', (left, label) => {
  expect(requestRevisionLabel(left)).toBe(label);
});
