import { readAmounts } from './amounts';

test('amounts that come as texts become numbers; all else stays as it is', () => {
  const order = {
    price_paid: '50000.00',
    payout_reference: '1234',
    amount: 'ask',
    packages: [{ price: '15000', name: '2' }],
    seller: { phone: '07701234567', total_earned: '0', budget_type: 'fixed' },
    payout_hold_until: '2027-01-01T10:00:00Z',
    total_amount: null,
  };
  readAmounts(order);
  expect(order).toEqual({
    price_paid: 50_000,
    payout_reference: '1234',
    amount: 'ask',
    packages: [{ price: 15_000, name: '2' }],
    seller: { phone: '07701234567', total_earned: 0, budget_type: 'fixed' },
    payout_hold_until: '2027-01-01T10:00:00Z',
    total_amount: null,
  });
});
