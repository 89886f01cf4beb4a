/** An unpaid order: held for its buyer until it is paid, called off or lapsed. */
import type { FastifyInstance } from 'fastify';
import type { CheckoutProvider } from '@/core/records/orders';
import { flag, optional, read } from '../fields';
import { type OrderRow, orders, services } from '../marketplace';
import { provider, refuseClosedMethod } from '../money/checkout';
import { pageOfPayment } from '../money/gatewayHosts';
import { definePayable, refuseWhilePageIsOpen, startPayment } from '../money/payments';
import { notAllowed, refuse } from '../refusals';
import { DAY_MS, type World } from '../world';
import { moveOrder, takeStep } from './life';
import { holdMoney, paymentReference } from './money';
import { orderFor, orderView } from './reading';
import { notifyAbout, tell } from './talk';

/** The chat shows so many of the seller's questions, and how many more there are. */
const SHOWN_QUESTIONS = 3;

const CANCELLED_BY_BUYER = 'Cancelled by buyer before payment';
const LAPSED = 'Payment was not completed before checkout expired';

/** Hands out a page of the payment company. */
export function openOrderPage(world: World, order: OrderRow, method: CheckoutProvider): string {
  refuseClosedMethod(world, method);
  order.payment_provider = method;
  const payment = startPayment(world, {
    reference: paymentReference(order.id),
    payer_id: order.client_id,
    amount: order.price_paid,
    title: services(world).get(order.service_id)?.title ?? order.public_ref,
    provider: method,
  });
  return pageOfPayment(world, payment) ?? '';
}

/** The payment has arrived: the seller's questions come first, else the work starts. */
function startOrder(world: World, order: OrderRow): void {
  const questions =
    services(world)
      .get(order.service_id)
      ?.requirement_questions.map((one) => one.question) ?? [];
  const waits = questions.length > 0;
  moveOrder(world, order, {
    status: waits ? 'pending_requirements' : 'in_progress',
    can_pay: false,
    pay_by: null,
    held_until: null,
    paid_at: world.iso(),
    ...(!waits && { due_date: world.iso(order.delivery_days * DAY_MS), brief_open: true }),
  });
  holdMoney(world, order);
  tell(world, order, 'order_started', {
    ...(waits && {
      awaiting_requirements: true,
      questions: questions.slice(0, SHOWN_QUESTIONS),
      questions_more: Math.max(0, questions.length - SHOWN_QUESTIONS),
    }),
  });
  notifyAbout(world, order, order.freelancer_id, {
    type: 'order_placed',
    title: ['لديك طلب جديد', 'You have a new order'],
    message: waits
      ? [
          'دفع المشتري، ونطلب منه الآن تفاصيل العمل.',
          'It is paid. The buyer answers your questions next.',
        ]
      : ['دفع المشتري، ويمكنك البدء الآن.', 'It is paid: you can start.'],
  });
  notifyAbout(world, order, order.client_id, {
    type: waits ? 'order_requirements_pending' : 'payment_received',
    title: ['تم تأكيد الدفع', 'Payment confirmed'],
    message: waits
      ? ['أجب عن أسئلة البائع حتى يبدأ العمل.', 'Answer the questions so that the work can start.']
      : ['بدأ البائع العمل على طلبك.', 'The seller starts to work on your order.'],
  });
}

function callOff(world: World, order: OrderRow, cancellation_reason: string): void {
  moveOrder(world, order, {
    status: 'cancelled',
    can_pay: false,
    held_until: null,
    cancellation_reason,
  });
}

definePayable('service-order', {
  transaction_type: 'escrow_fund',
  label: 'Service order: ',
  take(world, id, payment) {
    const order = orders(world).get(id);
    if (order?.status !== 'pending') return false;
    order.payment_provider = payment.provider;
    payment.escrow_status = 'funded';
    startOrder(world, order);
    return true;
  },
  giveUp(world, id) {
    const order = orders(world).get(id);
    if (order?.status === 'pending') callOff(world, order, LAPSED);
  },
});

/** Nobody paid in time. */
function lapseHolds(world: World): void {
  world.whenDue((now) => {
    const lapsed = orders(world).filter(
      (one) =>
        one.status === 'pending' && one.held_until !== null && Date.parse(one.held_until) <= now,
    );
    for (const order of lapsed) {
      callOff(world, order, LAPSED);
      notifyAbout(world, order, order.client_id, {
        type: 'order_staff_update',
        title: ['أُلغي طلبك غير المدفوع', 'Your unpaid order was cancelled'],
        message: [
          'انتهت مهلة الدفع ولم يُخصم منك شيء. يمكنك الطلب من جديد.',
          'The time to pay is over and nothing was charged. You can order again.',
        ],
      });
    }
    return lapsed.length > 0;
  });
}

export function register(app: FastifyInstance, world: World): void {
  lapseHolds(world);

  app.post('/services/orders/:id/payment-url', (request) => {
    const { me, order } = orderFor(world, request);
    if (me.id !== order.client_id) throw notAllowed();
    const input = read(request.body, { provider: provider(), mobile: optional(flag()) });
    if (!['pending', 'cancelled'].includes(order.status)) return { already_paid: true };
    if (order.status === 'cancelled' || order.can_pay === false)
      throw refuse(
        409,
        'لم يعد بالإمكان دفع هذا الطلب. اطلب الخدمة من جديد.',
        'This order can no longer be paid. Order the service again.',
      );
    refuseWhilePageIsOpen(world, paymentReference(order.id));
    return { already_paid: false, payment_url: openOrderPage(world, order, input.provider) };
  });

  app.post('/services/orders/:id/cancel-pending', (request) => {
    const { me, order } = takeStep(world, request, 'pay');
    refuseWhilePageIsOpen(world, paymentReference(order.id));
    callOff(world, order, CANCELLED_BY_BUYER);
    return orderView(world, order, me);
  });
}
