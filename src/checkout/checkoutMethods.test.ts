import { checkoutMethodsPhrase, settledMethod } from './checkoutMethods';

const none = { qi_card: false, zain_cash: false, switch: false, fib: false };

test.each([
  [
    { switch: true, zain_cash: true, qi_card: true },
    'Qi Card, Zain Cash or Visa / Mastercard',
    'كي كارد أو زين كاش أو بطاقات فيزا / ماستركارد',
  ],
  [{ zain_cash: true, fib: true }, 'Zain Cash', 'زين كاش'],
  [{ fib: true }, 'the methods shown at checkout', 'وسائل الدفع المعروضة عند الدفع'],
])('accepted methods in running text: %j', (accepted, english, arabic) => {
  const available = { ...none, ...accepted };
  expect(checkoutMethodsPhrase(available, false)).toBe(english);
  expect(checkoutMethodsPhrase(available, true)).toBe(arabic);
});

test.each([
  ['follows the server until the buyer picks', 'qi_card', false, { zain_cash: true }, 'zain_cash'],
  ['goes back to the first when it can', 'zain_cash', false, { qi_card: true }, 'qi_card'],
  ['stays with a pick that works', 'switch', true, { qi_card: true, switch: true }, 'switch'],
  ['leaves a pick that was closed', 'switch', true, { fib: true }, 'fib'],
  ['stays put while nothing is known', 'zain_cash', false, {}, 'zain_cash'],
] as const)('a pay sheet %s', (_what, method, isPicked, accepted, settled) => {
  expect(settledMethod(method, isPicked, { ...none, ...accepted })).toBe(settled);
});
