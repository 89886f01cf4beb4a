import {
  MAX_CONTRACT_TOTAL_IQD,
  scopeAmountError,
  scopeStatusLabel,
  sellerReceives,
} from './scopeRules';

it.each([
  [0, 0, null],
  [4_999, 0, 'The minimum for a milestone is 5,000 IQD.'],
  [5_000, 0, null],
  [5_000, MAX_CONTRACT_TOTAL_IQD - 5_000, null],
  [5_001, MAX_CONTRACT_TOTAL_IQD - 5_000, 'The contract total would go over the limit.'],
])('%i IQD on a contract of %i: %s', (amount, total, error) => {
  expect(scopeAmountError(amount, total, false)).toBe(error);
});

it('gives the odd half dinar to the fee', () => {
  expect([5_000, 5_005, 5_004].map((amount) => sellerReceives(amount, 10))).toEqual([
    4_500, 4_504, 4_504,
  ]);
});

it.each([
  ['accepted', 'client', 'Added by the buyer'],
  ['accepted', 'freelancer', 'Accepted'],
  ['on_hold', 'freelancer', 'on_hold'],
])('%s, by the %s: %s', (status, proposed_by_role, label) => {
  expect(scopeStatusLabel({ status, proposed_by_role } as never, false)).toBe(label);
});
