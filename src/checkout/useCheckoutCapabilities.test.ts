import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { markOnline, useConnectivity } from '@/core/connectivity';
import { methodFor, useCheckoutCapabilities } from './useCheckoutCapabilities';

const sandbox = testSandbox();
const CALL = { method: 'GET', path: '/payments/checkout-capabilities' };

test.each([
  ['is taken', 'zain_cash', { body: { qi_card: true, zain_cash: true } }, 'zain_cash'],
  ['was switched off meanwhile', 'zain_cash', { body: { qi_card: true } }, 'qi_card'],
  ['nobody knows anything of', 'fib', { status: 400 }, 'fib'],
])('an order whose own method %s (%s)', async (_what, provider, answer, method) => {
  await sandbox.control('answer', { ...CALL, times: 1, ...answer });
  expect(await methodFor(provider)).toBe(method);
});

test('the ways to pay come also when the line is back before their failure is drawn', async () => {
  await sandbox.control('answer', { ...CALL, times: 2, drop: true });
  const { result } = await renderHook(() => useCheckoutCapabilities());
  await act(async () => {
    await until(() => useConnectivity.getState().offline);
    markOnline();
  });
  await waitFor(() => expect(result.current.available.qi_card).toBe(true));
});
