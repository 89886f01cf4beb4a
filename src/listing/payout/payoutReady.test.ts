import type { PayoutAccount } from '@/core/records/money';
import { hasPayoutAccount } from './usePayoutReady';

const qiCard = { provider: 'qi_card', qi_card_phone: '0770', qi_card_holder_name: 'Ali' } as const;

test.each<[string, Partial<PayoutAccount>[], boolean]>([
  ['none', [], false],
  ['a Qi Card without a destination', [qiCard], false],
  ['a SuperQi wallet', [{ ...qiCard, qi_card_payout_target: 'superqi_wallet' }], true],
  ['a card by its number', [{ ...qiCard, qi_card_account_number: '1234567890' }], true],
  ['a card without its holder', [{ ...qiCard, qi_card_holder_name: '' }], false],
  [
    'an unchecked wallet',
    [{ provider: 'zain_cash', status: 'pending', zain_cash_phone: '0' }],
    true,
  ],
  ['one that is complete among others', [qiCard, { provider: 'fib', fib_phone: '0' }], true],
])('%s', (_what, accounts, isReady) => {
  expect(hasPayoutAccount(accounts as PayoutAccount[])).toBe(isReady);
});
