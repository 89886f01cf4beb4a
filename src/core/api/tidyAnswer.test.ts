import { tidyAnswer } from './tidyAnswer';

test('amounts as texts become numbers, times without a zone the server’s, null lists empty; all else stays', () => {
  const order = {
    price_paid: '50000.00',
    payout_reference: '1234',
    pending_escrow_id: '90071992547409931',
    amount: 'ask',
    packages: [null, { price: '15000', name: '2' }],
    images: [null],
    seller: { phone: '07701234567', total_earned: '0', balance: '-250', budget_type: 'fixed' },
    created_at: '2027-01-01T10:00:00.123456',
    due_date: '2027-01-01T10:00:00+03:00',
    born: '2027-01-01',
    content: '2027-01-01T10:00',
    total_amount: null,
    addons: null,
    files: [{ filename: 'contract-\u202Efdp.zip' }],
  };
  tidyAnswer(order);
  expect(order).toEqual({
    price_paid: 50_000,
    payout_reference: '1234',
    pending_escrow_id: '90071992547409931',
    amount: 'ask',
    packages: [{ price: 15_000, name: '2' }],
    images: [],
    seller: { phone: '07701234567', total_earned: 0, balance: -250, budget_type: 'fixed' },
    created_at: '2027-01-01T10:00:00.123456-00:00',
    due_date: '2027-01-01T10:00:00+03:00',
    born: '2027-01-01',
    content: '2027-01-01T10:00',
    total_amount: null,
    addons: [],
    files: [{ filename: 'contract-fdp.zip' }],
  });
});
