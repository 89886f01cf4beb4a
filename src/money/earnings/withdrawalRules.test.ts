import type { PayoutAccount } from '@/core/records/money';
import { draftForBalance, NEW_WITHDRAWAL, withdrawalState } from './withdrawalRules';

const NOW = Date.parse('2027-01-01T12:00:00Z');
const account = (id: string, more: Partial<PayoutAccount> = {}): PayoutAccount => ({
  id,
  provider: 'qi_card',
  status: 'verified',
  ...more,
});
const state = (typed: string | null, more: object = {}) =>
  withdrawalState({
    draft: { ...NEW_WITHDRAWAL, typed },
    available: 50_000.9,
    accounts: [account('a')],
    minimum: 10_000,
    now: NOW,
    ...more,
  })!;

test.each([
  [null, 50_000, null],
  ['50,001', 50_001, 'above_available'],
  ['٩٬٩٩٩', 9999, 'below_min'],
  ['10000', 10_000, null],
  ['10000.5', 100_005, 'invalid'],
  ['', null, 'empty'],
])('typed %p: asks for %p, fault %p', (typed, amount, fault) => {
  expect(state(typed)).toMatchObject({ amount, fault, isBlocked: fault !== null });
});

test.each([
  [null, 30_000, null],
  ['20000', 30_000, '20000'],
  ['45000', 30_000, '30000'],
  ['', 30_000, ''],
])('an amount of %p over a balance of %d becomes %p', (typed, balance, next) => {
  expect(draftForBalance({ ...NEW_WITHDRAWAL, typed }, balance).typed).toBe(next);
});

test('money goes to the picked account, else to the first that can be paid', () => {
  const held = account('held', { payout_hold_until: '2027-01-02T00:00:00Z' });
  const accounts = [account('new', { status: 'pending' }), held, account('free')];
  const draft = { ...NEW_WITHDRAWAL, accountId: 'new' };
  expect(state(null, { accounts, draft })).toMatchObject({ account: held, isBlocked: true });
  const picked = state(null, { accounts, draft: { ...draft, accountId: 'free' } });
  expect(picked).toMatchObject({ account: { id: 'free' }, isBlocked: false });
  expect(state(null, { accounts: accounts.slice(0, 1) })).toBeNull();
  expect(state(null, { available: 9000 })).toMatchObject({ belowMinimum: true, isBlocked: true });
});
