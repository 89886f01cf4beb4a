/** Placing an order: what is offered, what it costs and how long it takes. */
import type { FastifyInstance } from 'fastify';
import type { PlacedOrder } from '@/core/api/servicesApi';
import type { CheckoutProvider } from '@/core/records/orders';
import type { ServiceAddon, ServicePackage } from '@/core/records/services';
import { isLive } from '../catalogue';
import { flag, listOf, optional, read, text } from '../fields';
import { areApart, type OrderRow, orders, type ServiceRow, services } from '../marketplace';
import { provider, refuseClosedMethod, walletSettings } from '../money/checkout';
import { notFound, refuse, refuseField } from '../refusals';
import { type Account, accounts, MINUTE_MS, mustBeSignedIn, type World } from '../world';
import { openOrderPage } from './paying';

const HOLD_MINUTES = 60;

interface Purchase {
  service: ServiceRow;
  bought: Pick<ServicePackage, 'price' | 'delivery_days' | 'revisions'> & { id: string | null };
  addons?: ServiceAddon[];
  method: CheckoutProvider | null;
  /** Saved, to be paid some other day. */
  payLater?: boolean;
}

/** A new unpaid order. Also for whatever else makes one, such as an accepted offer. */
export function placeOrder(world: World, buyer: Account, purchase: Purchase): OrderRow {
  const { service, bought, addons = [], method, payLater = false } = purchase;
  refuseSecondUnpaid(world, buyer, service);
  const holdMs = (payLater ? walletSettings(world).hold_minutes : HOLD_MINUTES) * MINUTE_MS;
  const heldUntil = world.iso(holdMs);
  const id = world.id();
  return orders(world).add({
    id,
    public_ref: `NVL-${id.slice(0, 8).toUpperCase()}`,
    status: 'pending',
    client_id: buyer.id,
    freelancer_id: service.freelancer_id,
    service_id: service.id,
    package_id: bought.id,
    price_paid: addons.reduce((sum, one) => sum + one.price_iqd, bought.price),
    payment_provider: method,
    pay_by: payLater ? heldUntil : null,
    held_until: heldUntil,
    paid_at: null,
    can_pay: true,
    addons: addons.map(({ id, title_ar, title_en, price_iqd }) => ({
      id,
      title_ar,
      title_en,
      price_iqd,
    })),
    delivery_days: deliveryDays(bought.delivery_days, addons),
    revisions_remaining: bought.revisions,
    due_date: null,
    delivered_at: null,
    completed_at: null,
    created_at: world.iso(),
    updated_at: world.iso(),
    requirements: null,
    requirement_answers: null,
    requirements_submitted_at: null,
    brief_open: false,
    frozen_at: null,
    cancellation_requested_by: null,
    cancellation_request_reason: null,
    cancellation_reason: null,
    has_tipped: false,
    deliveries: [],
  });
}

function refuseSecondUnpaid(world: World, buyer: Account, service: ServiceRow): void {
  const unpaid = orders(world).find(
    (one) =>
      one.client_id === buyer.id &&
      one.service_id === service.id &&
      one.status === 'pending' &&
      one.can_pay !== false,
  );
  if (unpaid)
    throw refuse(
      409,
      'لديك طلب غير مدفوع لهذه الخدمة.',
      'You have an unpaid order for this service.',
      {
        body: {
          code: 'unpaid_order_exists',
          order_id: unpaid.id,
          public_ref: unpaid.public_ref,
          amount_iqd: unpaid.price_paid,
          provider: unpaid.payment_provider,
        },
      },
    );
}

/** The fastest of the chosen speed-ups replaces the package's days; everything else adds its own. */
function deliveryDays(packageDays: number, addons: readonly ServiceAddon[]): number {
  const isFaster = (one: ServiceAddon) => typeof one.delivery_in_days === 'number';
  const base = Math.min(packageDays, ...addons.flatMap((one) => one.delivery_in_days ?? []));
  return addons
    .filter((one) => !isFaster(one))
    .reduce((sum, one) => sum + (one.extra_days ?? 0), base);
}

function chosenAddons(service: ServiceRow, ids: string[], packageDays: number): ServiceAddon[] {
  return [...new Set(ids)].map((id) => {
    const addon = service.addons.find((one) => one.id === id && one.is_active);
    if (!addon || (addon.delivery_in_days ?? 0) >= packageDays)
      throw refuseField(
        'addon_ids',
        'إحدى الإضافات لم تعد متاحة مع هذه الباقة.',
        'One of the add-ons is no longer offered with this package.',
      );
    return addon;
  });
}

// ---- Routes ----

/** The address of the payment page, which the app may only hand on, is written here. */
type SentOrder = Omit<PlacedOrder, 'payment_url'> & { payment_url?: string };

export function register(app: FastifyInstance, world: World): void {
  app.post('/services/orders', (request): SentOrder => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, {
      service_id: text({ min: 1 }),
      package_id: text({ min: 1 }),
      addon_ids: optional(listOf(text())),
      provider: provider(),
      mobile: optional(flag()),
      pay_later: optional(flag()),
    });
    const service = services(world).get(input.service_id);
    if (!service || !isLive(world, service)) throw notFound();
    refuseOwnOrBusy(world, me, service);
    const bought = service.packages.find(
      (one) => one.id === input.package_id && one.tier !== 'custom',
    );
    if (!bought)
      throw refuseField(
        'package_id',
        'هذه الباقة لم تعد متاحة. اختر باقة أخرى.',
        'This package is no longer offered. Choose another one.',
      );
    const addons = chosenAddons(service, input.addon_ids ?? [], bought.delivery_days);
    const payLater = input.pay_later ?? false;
    if (!payLater) refuseClosedMethod(world, input.provider);
    const order = placeOrder(world, me, {
      service,
      bought,
      addons,
      method: input.provider,
      payLater,
    });
    return {
      id: order.id,
      ...(payLater
        ? { pay_by: order.pay_by }
        : { payment_url: openOrderPage(world, order, input.provider) }),
    };
  });
}

function refuseOwnOrBusy(world: World, me: Account, service: ServiceRow): void {
  const seller = accounts(world).get(service.freelancer_id);
  if (seller === me) throw refuse(400, 'لا يمكنك طلب خدمتك.', 'You cannot order your own service.');
  if (seller && areApart(world, me, seller))
    throw refuse(403, 'لا يمكنك الطلب من هذا البائع.', 'You cannot order from this seller.');
  if (service.at_capacity)
    throw refuse(
      409,
      'البائع مشغول الآن ولا يستقبل طلبات جديدة.',
      'The seller is busy and takes no new orders now.',
    );
}
