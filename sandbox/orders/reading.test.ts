/** @jest-environment node */
import { request } from 'node:http';
import type { ServiceOrder } from '@/core/records/orders';
import { orders } from '../marketplace';
import { act, ownSandbox, send } from '../testCalls';
import { HOUR_MS } from '../world';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';

const sandbox = ownSandbox();

const listOf = async (email: string, side: string): Promise<ServiceOrder[]> =>
  (await act(sandbox, email, 'GET', `/services/orders/${side}`)).body;

it('the sample world shows every state from both sides, and none ends in its first hours', async () => {
  const before = orders(sandbox.world)
    .all()
    .map((one) => one.status);
  sandbox.world.advance(6 * HOUR_MS);
  expect(
    orders(sandbox.world)
      .all()
      .map((one) => one.status),
  ).toEqual(before);
  for (const [email, side] of [
    [BUYER, 'buying'],
    [SELLER, 'selling'],
  ] as const) {
    const list = await listOf(email, side);
    expect(new Set(list.map((one) => one.status)).size).toBe(8);
    expect(list.some((one) => one.service === null)).toBe(true);
    expect(list.some((one) => one.frozen_at)).toBe(true);
    expect(new Set(list.map((one) => one.cancellation_requested_by)).size).toBe(3);
  }
});

it('pages of a long list hold every order once, and say how many there are', async () => {
  const grown = { path: 'bulk/orders', patch: { count: 120 } };
  expect((await send(sandbox, 'POST', '/sandbox/set', grown)).body.count).toBe(120);
  const login = { email: BUYER, password: 'Baghdad-2027' };
  const { access_token } = (await send(sandbox, 'POST', '/api/v1/auth/login', login)).body;
  const page = (offset: number) =>
    new Promise<{ total: string; ids: string[] }>((done) => {
      const path = `${sandbox.url}/api/v1/services/orders/buying?limit=50&offset=${offset}`;
      const headers = { authorization: `Bearer ${access_token}` };
      request(path, { headers }, async (answer) => {
        let text = '';
        for await (const part of answer) text += part;
        const ids = JSON.parse(text).map((one: ServiceOrder) => one.id);
        done({ total: String(answer.headers['x-total-count']), ids });
      }).end();
    });
  const pages = [await page(0), await page(50), await page(100)];
  expect(pages.map((one) => [one.total, one.ids.length])).toEqual([
    ['120', 50],
    ['120', 50],
    ['120', 20],
  ]);
  expect(new Set(pages.flatMap((one) => one.ids)).size).toBe(120);
});
