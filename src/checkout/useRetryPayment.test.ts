import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { useNavStore } from '@/core/navigation';
import { forgetSession } from '@/core/personalMemory';
import type { AlertRequest } from '@/device/alertQueue';
import { resumeUnpaidOrder } from './unpaidOrders';
import { useRetryPayment } from './useRetryPayment';

const mockAlert = jest.fn<void, [AlertRequest]>();
const mockOpen = jest.fn(async (_address: string) => {});
jest.mock('@/device/alerts', () => ({ alert: (request: AlertRequest) => mockAlert(request) }));
jest.mock('@/device/openAddress', () => ({ openAddress: (address: string) => mockOpen(address) }));

const BUYER = 'buyer@nuvel.test';

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  mockAlert.mockClear();
  mockOpen.mockClear();
});

const asBuyer = <T>(method: string, path: string, body?: object) =>
  sandbox.control<T>('act', { email: BUYER, method, path, body });

type Service = { id: string; packages: { id: string }[] };
type Placed = { id: string; payment_url: string };

/** An unpaid order of the signed-in buyer, with the way to pay it that its page has. */
async function openOrder(provider: string, closed: Record<string, false> = {}) {
  await sandbox.signIn(BUYER);
  const service = await asBuyer<Service>('GET', '/services/arabic-logo-identity');
  const order = await asBuyer<Placed>('POST', '/services/orders', {
    service_id: service.id,
    package_id: service.packages[0]!.id,
    provider,
  });
  const heard = { onPaid: jest.fn(), onWait: jest.fn() };
  const { result } = await renderHook(() =>
    useRetryPayment(order.id, { ...heard, preferred: provider, amount: 60_000 }),
  );
  // The page has been open for a while by then.
  await sandbox.control('set', { path: 'settings/checkout', patch: closed });
  return { order, heard, retry: () => act(() => result.current.retry()), hook: result };
}

const told = () => mockAlert.mock.calls.map(([{ title }]) => title);

test('taps here and there open one page, of the method that the order had', async () => {
  const { order, hook } = await openOrder('switch');
  await act(async () => {
    const elsewhere = resumeUnpaidOrder(order.id, 'switch');
    await Promise.all([elsewhere, hook.current.retry(), hook.current.retry()]);
  });
  const calls = await sandbox.calls(`POST /services/orders/${order.id}/payment-url`);
  expect(calls.map(({ body }) => body)).toEqual([{ provider: 'switch', mobile: true }]);
  expect(mockOpen).toHaveBeenCalledTimes(1);
  expect(mockOpen.mock.calls[0]![0]).toContain('pay.switch.localhost');
});

test('a method that was closed meanwhile gives way to the first open one', async () => {
  const { retry } = await openOrder('switch', { switch: false, qi_card: false });
  await retry();
  expect(mockOpen.mock.calls[0]![0]).toContain('pay.zaincash.localhost');
});

test('an order that was paid elsewhere opens no page', async () => {
  const { order, heard, retry } = await openOrder('qi_card');
  await sandbox.control('set', { path: `orders/${order.id}`, patch: { status: 'in_progress' } });
  await retry();
  expect(heard.onPaid).toHaveBeenCalled();
  expect(told()).toEqual(['Payment confirmed']);
  expect(mockOpen).not.toHaveBeenCalled();
});

test('a refusal with a time goes to the page, any other one is told', async () => {
  const { order, heard, retry } = await openOrder('qi_card');
  const refuse = (body: object) =>
    sandbox.control('answer', {
      method: 'POST',
      path: `/services/orders/${order.id}/payment-url`,
      status: 409,
      body,
      times: 1,
    });
  const retry_at = new Date(Date.now() + 600_000).toISOString();
  await refuse({ code: 'payment_page_open', retry_at });
  await retry();
  expect(heard.onWait).toHaveBeenCalledTimes(1);
  expect(told()).toEqual([]);

  await refuse({ detail: 'Not now' });
  await retry();
  expect(mockAlert).toHaveBeenCalledWith({
    title: 'Could not retry the payment',
    message: 'Not now',
  });

  await refuse({ code: 'payment_page_open', retry_at });
  await act(() => resumeUnpaidOrder(order.id));
  expect(told().at(-1)).toBe('You have an unpaid order for this service');
});

test('a page that comes late covers nothing that was opened since', async () => {
  const { order, hook } = await openOrder('qi_card');
  const path = `/services/orders/${order.id}/payment-url`;
  await sandbox.control('answer', { method: 'POST', path, hold: true, times: 1 });
  const retried = act(() => hook.current.retry());
  await until(async () => (await sandbox.calls(`POST ${path}`)).length > 0);
  useNavStore.getState().setActiveTab('inbox');
  await sandbox.control('release', {});
  await retried;
  expect(mockOpen).not.toHaveBeenCalled();
  expect(told()).toEqual([]);
});

test('an answer after the end of the session opens and says nothing', async () => {
  const { order } = await openOrder('qi_card');
  await sandbox.control('answer', {
    method: 'POST',
    path: `/services/orders/${order.id}/payment-url`,
    hold: true,
    times: 1,
  });
  const retried = act(() => resumeUnpaidOrder(order.id));
  await until(
    async () => (await sandbox.calls(`POST /services/orders/${order.id}/payment-url`)).length > 0,
  );
  await forgetSession();
  await sandbox.control('release', {});
  await retried;
  expect(mockOpen).not.toHaveBeenCalled();
  expect(told()).toEqual([]);
});
