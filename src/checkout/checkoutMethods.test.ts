import { checkoutMethodsPhrase } from './checkoutMethods';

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
