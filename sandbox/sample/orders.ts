import type { CheckoutProvider, OrderStatus } from '@/core/records/orders';
import { extensions, type OrderRow, orders, reviews, services } from '../marketplace';
import { bookFor, startPayment } from '../money/payments';
import { addNotification, type Notice } from '../notifications';
import {
  holdMoney,
  paymentReference,
  payOut,
  refundFeeOf,
  refundMoney,
  releaseMoney,
} from '../orders/money';
import { NOTICES } from '../orders/notices';
import { type Account, DAY_MS, HOUR_MS, idFor, type World } from '../world';
import { addDispute } from './disputes';
import { ORDER_STATES } from './orderStates';
import { SAMPLE_ORDERS, type SampleOrder } from './orderStories';
import { addOrderTalk } from './orderTalk';
import { notePaid } from './paidPayment';
import { sampler } from './people';
import { BUYER_COMMENTS } from './reviewTexts';

const WORKING: readonly OrderStatus[] = [
  'in_progress',
  'revision_requested',
  'delivered',
  'completed',
  'disputed',
];
/** A delivery that waits for the buyer is never so old that it counts as accepted. */
const FRESH_DELIVERY_MS = 2 * DAY_MS;

const TIP_IQD = 10_000;

/** What the two people were told last about an order in each state. */
const LAST_NOTICES: Partial<Record<OrderStatus, Notice & { to: 'client_id' | 'freelancer_id' }>> = {
  delivered: { to: 'client_id', ...NOTICES.order_delivered },
  revision_requested: { to: 'freelancer_id', ...NOTICES.revision_requested },
  in_progress: { to: 'freelancer_id', ...NOTICES.requirements_submitted },
  pending_requirements: {
    to: 'client_id',
    type: 'order_requirements_pending',
    title: ['البائع ينتظر تفاصيلك', 'The seller waits for your details'],
    message: [
      'أجب عن الأسئلة حتى يبدأ العمل على طلبك.',
      'Answer the questions so that the work can start.',
    ],
  },
};

export const publicRef = (name: string) =>
  `NVL-${idFor(`reference/${name}`).slice(0, 8).toUpperCase()}`;

export function addSampleOrders(world: World): void {
  for (const sample of SAMPLE_ORDERS) {
    const order = addSampleOrder(world, sample);
    const notice = LAST_NOTICES[sample.status];
    if (notice)
      addNotification(world, order[notice.to], {
        ...notice,
        link_type: 'service_order',
        link_id: order.id,
        created_at: order.updated_at,
        is_read: sample.days > 5,
      });
  }
  for (const sample of ORDER_STATES) addSampleOrder(world, sample);
}

/** The order with all that hangs on it: money, chat, dispute, reviews. */
export function addSampleOrder(world: World, sample: SampleOrder): OrderRow {
  const order = orders(world).add(orderFrom(world, sample, sampler(world)(sample.buyer)));
  if (sample.dispute || sample.status === 'disputed') {
    const about = { order_id: order.id, milestone_id: null, status_before: 'delivered' } as const;
    const openedAt = Date.parse(order.delivered_at ?? order.updated_at) + DAY_MS;
    addDispute(world, about, new Date(openedAt).toISOString(), sample.dispute);
  }
  if (sample.moreDays) addExtension(world, order, sample.moreDays);
  if (order.paid_at) {
    addOrderMoney(world, order, sample);
    addOrderTalk(world, order, sample);
  }
  if (sample.stars) addOrderReviews(world, order, sample.stars);
  return order;
}

function orderFrom(world: World, sample: SampleOrder, buyer: Account): OrderRow {
  const service = services(world).named(sample.service);
  const bought = service?.packages[sample.tier ?? 0];
  if (!service || !bought) throw new Error(`No sample service is called ${sample.service}`);
  const placed = -sample.days * DAY_MS;
  const isPaid = sample.status !== 'pending' && !sample.unpaid;
  const extras = (sample.extras ?? []).flatMap((place) => service.addons[place] ?? []);
  const handedOver = [sample.delivery ?? []].flat();
  const last =
    sample.status === 'delivered' ? Math.max(placed / 4, -FRESH_DELIVERY_MS) : placed / 4;
  const deliveries = handedOver.map((message, revision_number) => ({
    id: idFor(`deliveries/${sample.name}/${revision_number}`),
    revision_number,
    created_at: world.iso(last - (handedOver.length - 1 - revision_number) * DAY_MS),
    message,
    files: service.images.slice(0, revision_number + 1),
  }));
  const delivered_at = deliveries.at(-1)?.created_at ?? null;
  const heldUntil = sample.status === 'pending' ? world.iso(placed + DAY_MS) : null;
  return {
    id: idFor(`orders/${sample.name}`),
    public_ref: publicRef(sample.name),
    status: sample.status,
    client_id: buyer.id,
    freelancer_id: service.freelancer_id,
    service_id: service.id,
    package_id: bought.id,
    price_paid: extras.reduce((sum, one) => sum + one.price_iqd, bought.price),
    payment_provider: 'qi_card',
    pay_by: heldUntil,
    held_until: heldUntil,
    paid_at: isPaid ? world.iso(placed) : null,
    can_pay: sample.status === 'pending',
    addons: extras.map(({ id, title_ar, title_en, price_iqd }) => ({
      id,
      title_ar,
      title_en,
      price_iqd,
    })),
    delivery_days: bought.delivery_days,
    revisions_remaining: bought.revisions,
    due_date: WORKING.includes(sample.status)
      ? world.iso((sample.dueIn ?? sample.days * -0.2) * DAY_MS)
      : null,
    delivered_at,
    completed_at: sample.status === 'completed' ? world.iso(placed * 0.2) : null,
    created_at: world.iso(placed),
    updated_at: delivered_at ?? world.iso(placed * 0.6),
    requirements: null,
    requirement_answers: sample.answers
      ? service.requirement_questions.map(({ question }, i) => ({
          question,
          answer: sample.answers?.[i] ?? '',
        }))
      : null,
    requirements_submitted_at: sample.answers ? world.iso(placed * 0.95) : null,
    brief_open: false,
    frozen_at: sample.frozenFor ? world.iso(-sample.frozenFor * DAY_MS) : null,
    cancellation_requested_by: null,
    cancellation_request_reason: null,
    cancellation_reason: null,
    has_tipped: false,
    deliveries,
    ...sample.change,
  };
}

/** Where the money of each order went, as it would have been booked then. */
function addOrderMoney(world: World, order: OrderRow, { dispute }: SampleOrder): void {
  const payment = startPayment(world, {
    reference: paymentReference(order.id),
    payer_id: order.client_id,
    amount: order.price_paid,
    title: services(world).get(order.service_id)?.title ?? order.public_ref,
    provider: order.payment_provider as CheckoutProvider,
  });
  const created_at = order.created_at;
  notePaid(world, payment, created_at);
  holdMoney(world, order, created_at);
  const endedAt = order.completed_at ?? order.updated_at;
  const refund = dispute?.split_refund_amount ?? 0;
  if (order.status === 'completed') {
    releaseMoney(world, order, order.price_paid - refund, endedAt);
    if (refund > 0) refundMoney(world, order, refund, endedAt);
  }
  if (order.has_tipped) {
    const tip = { transaction_type: 'tip', amount: TIP_IQD } as const;
    bookFor(world, payment, { ...tip, direction: 'out', created_at: endedAt });
    payOut(world, order, tip, endedAt);
  }
  if (order.status === 'cancelled') {
    const isBuyers = /^Buyer self-cancel|requested by client/.test(order.cancellation_reason ?? '');
    const { buyer, paid_iqd } = refundFeeOf(order);
    refundMoney(world, order, isBuyers ? buyer.refund_iqd : paid_iqd, endedAt);
  }
}

function addExtension(world: World, order: OrderRow, extra_days: number): void {
  extensions(world).add({
    id: idFor(`extensions/${order.id}`),
    order_id: order.id,
    state: 'open',
    extra_days,
    reason: 'انقطع الإنترنت في منطقتي يومين، وأحتاج إلى وقت لأختبر الموقع جيداً.',
    new_due_date: new Date(Date.parse(order.due_date ?? '') + extra_days * DAY_MS).toISOString(),
    expires_at: world.iso(2 * DAY_MS),
  });
}

function addOrderReviews(world: World, order: OrderRow, [ofSeller, ofBuyer]: [number, number?]) {
  const doneAt = Date.parse(order.completed_at ?? order.updated_at);
  const at = new Date(doneAt + 3 * HOUR_MS).toISOString();
  const shared = {
    order_id: order.id,
    contract_id: null,
    created_at: at,
    edited_at: null,
    reviewee_response: null,
    responded_at: null,
    visible_at: at,
  };
  reviews(world).add({
    ...shared,
    id: idFor(`reviews/${order.id}/seller`),
    role: 'seller',
    reviewer_id: order.client_id,
    reviewee_id: order.freelancer_id,
    service_id: order.service_id,
    rating: ofSeller,
    comment: ofSeller === 5 ? 'عمل ممتاز وتعامل راقٍ، شكراً جزيلاً.' : 'جيد، مع تأخير بسيط.',
  });
  if (!ofBuyer) return;
  const texts = BUYER_COMMENTS;
  reviews(world).add({
    ...shared,
    id: idFor(`reviews/${order.id}/buyer`),
    role: 'buyer',
    reviewer_id: order.freelancer_id,
    reviewee_id: order.client_id,
    service_id: null,
    rating: ofBuyer,
    comment: texts[order.public_ref.charCodeAt(4) % texts.length] ?? null,
  });
}
