import { checkoutHeaderLine, decideHttpError, leaveCheckoutBody } from './gatewayPageRules';

test.each<[number, boolean, boolean, string]>([
  [403, false, false, 'show'],
  [404, true, true, 'ignore'],
  [503, true, true, 'defer'],
  [503, true, false, 'ignore'],
  [399, false, true, 'ignore'],
  [Number.NaN, false, true, 'ignore'],
])('status %p, loaded before: %p, its own address: %p: %s', (status, loaded, main, decision) => {
  expect(decideHttpError(status, loaded, main)).toBe(decision);
});

test('the head of the payment page leaves out what it does not know', () => {
  const lines = [
    { amount: 25_000, label: ' Logo ' },
    { amount: 25_000 },
    { amount: 25_000, label: null as never },
    { amount: 0, label: ' ' },
    null,
  ];
  expect(lines.map((meta) => checkoutHeaderLine(meta && { paidId: 'o1', ...meta }, false))).toEqual(
    ['25,000 IQD · \u2068Logo\u2069', '25,000 IQD', '25,000 IQD', null, null],
  );
});

test('who leaves is told for how long the order waits', () => {
  expect(leaveCheckoutBody('order', false)).toContain('for one hour');
  const saved = leaveCheckoutBody('order', false, { payBy: '2027-01-02T09:00:00Z' });
  expect(saved).toMatch(/2 January.*12:00 Baghdad time.* If you already paid/);
  expect(saved).not.toContain('one hour');
  expect(leaveCheckoutBody('contract', false)).toContain('from the same screen');
});
