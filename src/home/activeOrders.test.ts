import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox } from '@/core/api/testSandbox';
import { forgetSession, forgetUnsentWork } from '@/core/personalMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { activeOrders } from './activeOrders';

const BUYER = 'buyer@nuvel.test';
const LIST = '/services/orders/buying';

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn(BUYER);
});
afterEach(async () => {
  await forgetSession();
  await forgetUnsentWork();
});

const listed = () =>
  sandbox.control<ServiceOrder[]>('act', { email: BUYER, method: 'GET', path: LIST });
const setStatus = ({ id }: Pick<ServiceOrder, 'id'>, status: string) =>
  sandbox.control('set', { path: `orders/${id}`, patch: { status } });

/** The ids that it finds, and the rows that it asks for in each call. */
async function found() {
  const before = (await sandbox.calls(`GET ${LIST}`)).length;
  const orders = await activeOrders('buying');
  const asked = (await sandbox.calls(`GET ${LIST}`)).slice(before);
  return { ids: orders.map(({ id }) => id), rows: asked.map(({ query }) => Number(query.limit)) };
}

const age = ({ id }: ServiceOrder, ms: number) =>
  sandbox.control('set', {
    path: `orders/${id}`,
    patch: { created_at: new Date(Date.now() - ms).toISOString() },
  });

test('an old dispute is found below all newer orders, and once it is over nobody reads so far', async () => {
  await sandbox.control('set', { path: 'bulk/orders', patch: { count: 150 } });
  const orders = await listed();
  for (const order of orders) await setStatus(order, 'completed');
  const dispute = orders[120]!;
  await setStatus(dispute, 'disputed');
  expect(await found()).toEqual({ ids: [dispute.id], rows: [100, 100] });
  expect((await found()).ids).toEqual([dispute.id]);

  await setStatus(dispute, 'completed');
  expect((await found()).ids).toEqual([]);
  expect(await found()).toEqual({ ids: [], rows: [6] });
});

test('of many orders placed since then, on another phone, none is left out', async () => {
  await sandbox.control('set', { path: 'bulk/orders', patch: { count: 60 } });
  const orders = await listed();
  for (const order of orders) await setStatus(order, 'completed');
  expect((await found()).ids).toEqual([]);

  const added = orders.slice(-10);
  for (const [place, order] of added.entries()) await age(order, place);
  await setStatus(added[9]!, 'disputed');
  expect((await found()).ids).toEqual([added[9]!.id]);
});

test('a new order is found wherever the server puts it', async () => {
  const order = (day: number, status: string) =>
    ({ id: `${day}`, status, created_at: `2027-01-${day}T10:00:00Z` }) as ServiceOrder;
  const oldestFirst = Array.from({ length: 20 }, (_, day) => order(day + 10, 'completed'));
  jest.spyOn(servicesApi, 'listMyOrdersPage').mockImplementation(async (_side, limit, offset) => ({
    rows: oldestFirst.slice(offset, offset + limit),
    total: oldestFirst.length,
  }));
  expect(await activeOrders('buying')).toEqual([]);
  oldestFirst.push(order(30, 'in_progress'));
  expect((await activeOrders('buying')).map(({ id }) => id)).toEqual(['30']);
});
