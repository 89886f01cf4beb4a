import { isPayableUnpaid } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import type { Service, ServiceAddon, ServicePackage } from '@/core/records/services';
import { publicPackages } from '@/ui/packageTexts';

type Timed = Pick<ServiceAddon, 'delivery_in_days' | 'extra_days'>;

/** Such an extra sets the days of the whole order. */
export function isFasterDelivery({ delivery_in_days }: Timed): boolean {
  return delivery_in_days !== null && delivery_in_days !== undefined;
}

/** A faster delivery must be faster than the package is by itself. */
export function addonFitsPackage(addon: Timed, packageDays: number): boolean {
  return !isFasterDelivery(addon) || Number(addon.delivery_in_days) < packageDays;
}

/** The fastest of the chosen extras replaces the package's days; every other one adds its own. */
export function orderDeliveryDays(packageDays: number, addons: readonly Timed[]): number {
  const faster = addons.filter((addon) => isFasterDelivery(addon));
  const others = addons.filter((addon) => !isFasterDelivery(addon));
  const base = Math.min(packageDays, ...faster.map((addon) => Number(addon.delivery_in_days)));
  return others.reduce((days, addon) => days + Number(addon.extra_days ?? 0), base);
}

export type OrderChoice = {
  /** Null, or one that is no longer offered: the first. */
  packageId: string | null | undefined;
  addonIds: ReadonlySet<string>;
};

export type OrderQuote = {
  packages: ServicePackage[];
  /** None where the service has only packages made for somebody. */
  chosen: ServicePackage | undefined;
  /** The extras that go with the package. */
  offered: ServiceAddon[];
  addons: ServiceAddon[];
  addonsPrice: number;
  total: number;
  days: number;
};

/** What a choice costs and how long it takes. */
export function orderQuote(
  service: Pick<Service, 'packages' | 'addons'>,
  { packageId, addonIds }: OrderChoice,
): OrderQuote {
  const packages = publicPackages(service.packages);
  const chosen = packages.find(({ id }) => id === packageId) ?? packages[0];
  const packageDays = chosen?.delivery_days ?? 0;
  const offered = service.addons.filter(
    (addon) => addon.is_active === true && addonFitsPackage(addon, packageDays),
  );
  const addons = offered.filter(({ id }) => addonIds.has(id));
  const addonsPrice = addons.reduce((sum, { price_iqd }) => sum + Number(price_iqd ?? 0), 0);
  return {
    packages,
    chosen,
    offered,
    addons,
    addonsPrice,
    total: (chosen?.price ?? 0) + addonsPrice,
    days: orderDeliveryDays(packageDays, addons),
  };
}

/** Whether an order that waits for its payment is just what the quote says. */
export function isOrderOf(
  order: Pick<
    ServiceOrder,
    'status' | 'can_pay' | 'service_id' | 'price_paid' | 'delivery_days' | 'addons'
  >,
  serviceId: string,
  quote: Pick<OrderQuote, 'total' | 'days' | 'addons'>,
): boolean {
  return (
    isPayableUnpaid(order) &&
    order.service_id === serviceId &&
    order.price_paid === quote.total &&
    order.delivery_days === quote.days &&
    order.addons.length === quote.addons.length &&
    order.addons.every(({ id }) => quote.addons.some((addon) => addon.id === id))
  );
}
