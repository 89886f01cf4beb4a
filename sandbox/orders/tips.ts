/** A thank-you after the work: one for each order, paid like everything else. */
import type { FastifyInstance } from 'fastify';
import { amount, flag, optional, read } from '../fields';
import { orders, reviews, services } from '../marketplace';
import { provider, refuseClosedMethod } from '../money/checkout';
import { pageOfPayment } from '../money/gatewayHosts';
import { PLATFORM_FEE_PERCENT } from '../money/ledger';
import { definePayable, startPayment } from '../money/payments';
import { refuse } from '../refusals';
import { defineTable, type World } from '../world';
import { moveOrder, takeStep } from './life';
import { payOut } from './money';
import { announce } from './talk';

const LEAST_IQD = 5000;
const MOST_IQD = 10_000_000;
const MOST_TIMES_THE_PRICE = 10;

interface Tip {
  id: string;
  order_id: string;
  amount: number;
  /** A newer one took its place. */
  replaced: boolean;
}

const tips = defineTable<Tip>('tips');

definePayable('tip', {
  transaction_type: 'tip',
  label: 'Nuvel payment ',
  take(world, id, { provider }) {
    const tip = tips(world).get(id);
    const order = orders(world).get(tip?.order_id);
    if (!tip || !order || tip.replaced || order.has_tipped) return false;
    moveOrder(world, order, { has_tipped: true });
    payOut(world, order, { transaction_type: 'tip', amount: tip.amount, provider });
    announce(world, order, 'tip_sent', [order.freelancer_id], { amount: tip.amount });
    return true;
  },
});

export function register(app: FastifyInstance, world: World): void {
  app.get('/payments/tip-fee', () => ({ fee_applies: true, fee_percent: PLATFORM_FEE_PERCENT }));

  app.post('/services/orders/:id/tip', (request) => {
    const { me, order } = takeStep(world, request, 'tip');
    const most = Math.min(MOST_IQD, order.price_paid * MOST_TIMES_THE_PRICE);
    const input = read(request.body, {
      amount_iqd: amount({ min: LEAST_IQD, max: most }),
      provider: provider(),
      mobile: optional(flag()),
    });
    if (order.has_tipped)
      throw refuse(409, 'سبق أن أرسلت إكرامية لهذا الطلب.', 'You have already tipped this order.');
    if (!reviews(world).find((one) => one.order_id === order.id && one.reviewer_id === me.id))
      throw refuse(409, 'قيّم الطلب أولاً.', 'Review the order first.');
    refuseClosedMethod(world, input.provider);
    for (const one of tips(world).filter((tip) => tip.order_id === order.id)) one.replaced = true;
    const tip = tips(world).add({
      id: world.id(),
      order_id: order.id,
      amount: input.amount_iqd,
      replaced: false,
    });
    const payment = startPayment(world, {
      reference: `tip-${tip.id}`,
      payer_id: me.id,
      amount: tip.amount,
      title: services(world).get(order.service_id)?.title ?? order.public_ref,
      provider: input.provider,
    });
    return { id: tip.id, payment_redirect_url: pageOfPayment(world, payment) };
  });
}
