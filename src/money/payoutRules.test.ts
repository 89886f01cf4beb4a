import type { PayoutAccount } from '@/core/records/money';
import {
  canWithdrawNow,
  hasReadyPayoutAccount,
  maskedDestination,
  minimumPayout,
  payoutAmountError,
} from './payoutRules';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const account = (more: Partial<PayoutAccount>): PayoutAccount => ({
  id: 'a',
  provider: 'qi_card',
  status: 'verified',
  ...more,
});

test.each([
  [undefined, 10_000],
  ['5000', 10_000],
  [Number.POSITIVE_INFINITY, 10_000],
  [0, 10_000],
  [-5, 10_000],
  [500, 1000],
  [2500.5, 2500.5],
])('the server names %p as the least payout: %d', (named, minimum) => {
  expect(minimumPayout(named)).toBe(minimum);
});

test.each([
  ['none at all', undefined, false],
  ['one that waits for its check', [{ status: 'pending' }], false],
  ['one that is never paid out to', [{ provider: 'fib' }], false],
  ['one on hold', [{ payout_hold_until: '2027-01-01T12:01:00Z' }], false],
  ['one whose hold ends now', [{ payout_hold_until: '2027-01-01T12:00:00Z' }], true],
  ['one with a date that is none', [{ payout_hold_until: 'soon' }], true],
  ['a free one beside one on hold', [{ payout_hold_until: '2027-02-01' }, {}], true],
] as const)('can be paid out to %s: %p', (_what, accounts, ready) => {
  expect(hasReadyPayoutAccount(accounts?.map(account), NOW)).toBe(ready);
});

test('only whole dinars count', () => {
  expect(canWithdrawNow(9999.99, true)).toBe(false);
  expect(canWithdrawNow(10_000.5, true)).toBe(true);
  expect(canWithdrawNow(10_000.5, false)).toBe(false);
  expect(canWithdrawNow(0.5, true, 0)).toBe(false);
  expect(payoutAmountError(10_000, 10_000.9)).toBeNull();
  expect(payoutAmountError(10_001, 10_000.9)).toBe('above_available');
  expect(payoutAmountError(5000, 3000)).toBe('below_min');
  expect(payoutAmountError(800, 3000, 500)).toBe('below_min');
  expect(payoutAmountError(null, 3000)).toBe('empty');
});

test.each([
  [{ qi_card_phone: '+964 770 123 4567', qi_card_account_number: '1234567890' }, '••4567'],
  [{ qi_card_account_number: '1234567890' }, '••7890'],
  [{ qi_card_phone: '077', qi_card_account_number: '1234567890' }, null],
  [{ provider: 'zain_cash' }, null],
] as const)('%j is shown as %p', (details, shown) => {
  expect(maskedDestination(account(details))).toBe(shown);
});
