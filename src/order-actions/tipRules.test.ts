import {
  maxTipForOrder,
  type TipProblem,
  tipFeeIntro,
  tipSplit,
  validateTipAmount,
} from './tipRules';

test.each<[amount: number, price: number, problem: TipProblem | null]>([
  [0, 25_000, 'empty'],
  [5000.5, 25_000, 'empty'],
  [4999, 25_000, 'below_min'],
  [5000, 25_000, null],
  [250_000, 25_000, null],
  [250_001, 25_000, 'above_max'],
  [5000, 100, 'above_max'],
  [10_000_001, 5_000_000, 'above_max'],
])('a tip of %d on an order of %d: %s', (amount, price, problem) => {
  expect(validateTipAmount(amount, price)).toBe(problem);
  if (problem === null) expect(amount).toBeLessThanOrEqual(maxTipForOrder(price));
});

test.each([
  [5000, 10, 500],
  [10, 5, 1],
  [30, 5, 2],
  [999, 0, 0],
])('of %d at %d%% the platform takes %d', (amount, percent, fee) => {
  expect(tipSplit(amount, percent)).toEqual({ fee, seller: amount - fee });
});

test.each([
  [null, 5000, 'Your tip goes to Ali.'],
  [{ fee_applies: true, fee_percent: 0 }, 5000, '100% of your tip goes to Ali.'],
  [{ fee_applies: true, fee_percent: 7.5 }, 0, "minus Nuvel's 7.5% platform fee."],
  [{ fee_applies: true, fee_percent: 10 }, 5000, 'they receive 4500 IQD (fee 500 IQD).'],
])('with %j, %d is explained', (fee, amount, words) => {
  expect(tipFeeIntro(fee, amount, 'Ali', false, String)).toContain(words);
});
