import { startTestSandbox, type TestSandbox } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { activeOrders } from './activeOrders';

const BUYER = 'buyer@nuvel.test';

let sandbox: TestSandbox;
beforeAll(async () => {
  sandbox = await startTestSandbox();
});
afterAll(() => sandbox.close());
afterEach(() => forgetSession());

test('an old dispute is found below the newest orders; with it over, only those are read', async () => {
  await sandbox.control('set', { path: 'bulk/orders', patch: { count: 150 } });
  const path = '/services/orders/buying';
  const list = { email: BUYER, method: 'GET', path };
  const orders = await sandbox.control<ServiceOrder[]>('act', list);
  const setStatus = (id: string, status: string) =>
    sandbox.control('set', { path: `orders/${id}`, patch: { status } });
  for (const { id } of orders) await setStatus(id, 'completed');
  const { id } = orders[100]!;
  await setStatus(id, 'disputed');
  await sandbox.signIn(BUYER);
  const found = async () => (await activeOrders('buying')).map((order) => order.id);
  expect(await found()).toEqual([id]);
  expect(await found()).toEqual([id]);

  await setStatus(id, 'completed');
  expect(await found()).toEqual([]);
  const asked = (await sandbox.calls(`GET ${path}`)).length;
  expect(await found()).toEqual([]);
  expect(await sandbox.calls(`GET ${path}`)).toHaveLength(asked + 1);
});
