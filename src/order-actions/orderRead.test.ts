import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { useOrderDispute } from './disputeRead';
import { useOrder } from './orderRead';

const BUYER = 'buyer@nuvel.test';

const sandbox = testSandbox();
beforeEach(() => sandbox.reset());
afterEach(() => forgetSession());

test('an order that has moved on takes its dispute along, though an old answer is on its way', async () => {
  const orders = await sandbox.control<ServiceOrder[]>('act', {
    email: BUYER,
    method: 'GET',
    path: '/services/orders/buying',
  });
  const { id } = orders.find(({ status }) => status === 'disputed')!;
  await sandbox.signIn(BUYER);
  const { result } = await renderHook(() => ({
    order: useOrder(id),
    dispute: useOrderDispute(id),
  }));
  const shows = (holds: () => boolean) => act(() => until(holds));
  await shows(() => Boolean(result.current.order.value && result.current.dispute.value));

  const path = `/disputes/orders/${id}`;
  const asked = (await sandbox.calls(`GET ${path}`)).length;
  await sandbox.control('answer', { method: 'GET', path, after: true, hold: true, times: 1 });
  await act(async () => result.current.dispute.reloadQuietly());
  await act(() => until(async () => (await sandbox.calls(`GET ${path}`)).length > asked));
  await sandbox.control('dispute', { order: id, status: 'resolved_release' });
  await act(async () => result.current.order.reloadQuietly());
  await shows(() => result.current.order.value?.status === 'completed');
  await sandbox.control('release', {});
  await shows(() => result.current.dispute.value?.status === 'resolved_release');
});
