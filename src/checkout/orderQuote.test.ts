import type { ServiceAddon, ServicePackage } from '@/core/records/services';
import { isOrderOf, orderQuote } from './orderQuote';

const pkg = (id: string, price: number, delivery_days: number, tier = 'basic') =>
  ({ id, price, delivery_days, tier, name: id }) as ServicePackage;
const addon = (id: string, price_iqd: number, time: Partial<ServiceAddon> = {}) =>
  ({ id, price_iqd, is_active: true, title_ar: id, title_en: id, ...time }) as ServiceAddon;

const service = {
  packages: [
    pkg('made for one', 1, 1, 'custom'),
    pkg('week', 50_000, 7),
    pkg('three days', 90_000, 3),
  ],
  addons: [
    addon('in 3 days', 20_000, { delivery_in_days: 3, extra_days: 9 }),
    addon('in 5 days', 10_000, { delivery_in_days: 5 }),
    addon('more work', 5000, { extra_days: 2 }),
    addon('for free', 0),
    addon('gone', 1000, { is_active: false }),
  ],
};
const quote = (packageId: string | null, ...addonIds: string[]) =>
  orderQuote(service, { packageId, addonIds: new Set(addonIds) });

test.each([
  ['the first package, by itself', null, [], 50_000, 7],
  ['a package that is no longer offered', 'made for one', [], 50_000, 7],
  ['faster, with more work', 'week', ['in 3 days', 'more work'], 75_000, 5],
  // Both are charged, the faster one counts.
  ['faster twice', 'week', ['in 5 days', 'in 3 days'], 80_000, 3],
  ['faster than a package that is fast already', 'three days', ['in 3 days'], 90_000, 3],
  ['an extra that is no longer offered', 'week', ['gone'], 50_000, 7],
])('%s', (_what, packageId, addonIds, total, days) => {
  expect(quote(packageId, ...addonIds)).toMatchObject({ total, days });
});

test('a service without a package for everybody costs nothing and takes no order', () => {
  const made = { packages: service.packages.slice(0, 1), addons: [] };
  expect(orderQuote(made, { packageId: null, addonIds: new Set() })).toMatchObject({
    packages: [],
    chosen: undefined,
    total: 0,
    days: 0,
  });
});

test('an order is known again by all that was agreed', () => {
  const agreed = quote('week', 'more work');
  const order = {
    status: 'pending' as const,
    service_id: 's',
    price_paid: 55_000,
    delivery_days: 9,
    addons: [{ id: 'more work', title_ar: '', title_en: '', price_iqd: 5000 }],
  };
  expect(isOrderOf(order, 's', agreed)).toBe(true);
  for (const other of [
    { status: 'cancelled' as const },
    { can_pay: false },
    { service_id: 'another' },
    { price_paid: 50_000 },
    { addons: [] },
  ]) {
    expect(isOrderOf({ ...order, ...other }, 's', agreed)).toBe(false);
  }
});
