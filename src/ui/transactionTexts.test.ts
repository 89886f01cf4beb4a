import type { PaymentSummary } from '@/core/records/money';
import {
  rowsForSide,
  selectKpiCards,
  titledDescription,
  transactionDescription,
  transactionTypeLabel,
  txDisplaySign,
  txMethodLabel,
  txSide,
} from './transactionTexts';

test.each([
  ['escrow_fund', 'out', '-', 'buyer'],
  ['escrow_fund', 'held', '', 'seller'],
  ['escrow_release', 'in', '+', 'seller'],
  ['escrow_refund', 'in', '+', 'buyer'],
  ['escrow_refund', 'out', '-', 'seller'],
  ['payout', 'out', '-', 'seller'],
  ['platform_fee', undefined, '-', null],
  ['tip', undefined, '+', null],
] as const)('%s going %s', (transaction_type, direction, sign, side) => {
  expect(txDisplaySign({ transaction_type, direction })).toBe(sign);
  expect(txSide({ transaction_type, direction })).toBe(side);
});

test('a transaction without a direction is listed on both sides', () => {
  const rows = [
    { transaction_type: 'tip', direction: 'out' },
    { transaction_type: 'tip' },
    { transaction_type: 'payout', direction: 'out' },
  ] as const;
  expect(rowsForSide(rows, 'buyer')).toEqual([rows[0], rows[1]]);
  expect(rowsForSide(rows, 'seller')).toEqual([rows[1], rows[2]]);
});

test.each([
  ['escrow_refund', 'completed', undefined, 'Refunded'],
  ['escrow_refund', 'processing', undefined, 'Refund started'],
  ['escrow_refund', 'failed', undefined, 'Refund'],
  [
    'payout',
    'completed',
    'Internal test balance written off (2026)',
    'Internal test balance settled',
  ],
  ['lottery', 'completed', undefined, 'lottery'],
])('%s, %s', (type, status, description, label) => {
  expect(transactionTypeLabel(type, status, false, description)).toBe(label);
});

test.each([
  ['Platform fee (10.0%)', 'Platform fee (10%)', 'عمولة المنصة (١٠٪)'],
  ['Platform fee (7.5%)', 'Platform fee (7.5%)', 'عمولة المنصة (٧٫٥٪)'],
  ['Platform fee (1.2.3%)', 'Platform fee (1.2.3%)', 'Platform fee (1.2.3%)'],
  ['Service order: شعار', 'Service order: شعار', 'طلب خدمة: شعار'],
  ['For Service order: x', 'For Service order: x', 'For Service order: x'],
  ['', null, null],
])('description "%s"', (description, english, arabic) => {
  expect(transactionDescription(description, false)).toBe(english);
  expect(transactionDescription(description, true)).toBe(arabic);
});

test('a title stands apart from the words that lead to it, in both languages', () => {
  const description = 'Nuvel payment Logo: شعار';
  expect(titledDescription(description)).toEqual(['Nuvel payment ', 'Logo: شعار']);
  const arabic = transactionDescription(description, true) ?? '';
  expect(titledDescription(arabic)).toEqual(['دفعة نوفيل ', 'Logo: شعار']);
  expect(titledDescription('Platform fee (10%)')).toBeNull();
});

test('only payments name their method', () => {
  expect(txMethodLabel({ transaction_type: 'escrow_fund', provider: 'switch' }, false)).toBe(
    'Visa / Mastercard',
  );
  expect(txMethodLabel({ transaction_type: 'payout', provider: 'qi_card' }, false)).toBeNull();
  expect(txMethodLabel({ transaction_type: 'tip', provider: 'barter' }, false)).toBeNull();
});

test('the earnings summary leaves out what is empty', () => {
  const summary: PaymentSummary = {
    next_clearance_at: null,
    pending_payout: 2,
    pending_escrow: 3,
    total_earned: 4,
    total_platform_fees: 5,
    total_paid_out: 6,
    total_spent: 7,
    total_refunded: 0,
    transaction_count: 8,
    payment_accounts: [],
  };
  const keys = (mode: string, change?: Partial<PaymentSummary>) =>
    selectKpiCards(mode, { ...summary, ...change }).map(({ key, value }) => `${key} ${value}`);

  expect(keys('freelancer')).toEqual([
    'available 0',
    'pending_payout 2',
    'in_escrow 3',
    'total_earned 4',
    'platform_fees 5',
  ]);
  expect(keys('freelancer', { clearing_balance: 9 })[1]).toBe('clearing 9');
  expect(keys('client', { pending_escrow_buyer: 0 })).toEqual([
    'total_spent 7',
    'in_escrow 0',
    'tx_count 8',
  ]);
  expect(keys('client', { total_refunded: 1 }).at(-1)).toBe('refunded 1');
});
