import { testSandbox } from '@/core/api/testSandbox';
import { methodFor } from './useCheckoutCapabilities';

const sandbox = testSandbox();

test.each([
  ['is taken', 'zain_cash', { body: { qi_card: true, zain_cash: true } }, 'zain_cash'],
  ['was switched off meanwhile', 'zain_cash', { body: { qi_card: true } }, 'qi_card'],
  ['nobody knows anything of', 'fib', { status: 400 }, 'fib'],
])('an order whose own method %s (%s)', async (_what, provider, answer, method) => {
  const path = '/payments/checkout-capabilities';
  await sandbox.control('answer', { method: 'GET', path, times: 1, ...answer });
  expect(await methodFor(provider)).toBe(method);
});
