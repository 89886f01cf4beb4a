import type { FastifyInstance } from 'fastify';
import type { PaymentOutcome } from '@/core/api/paymentsApi';
import type { WalletCheck } from '@/core/records/money';
import type { CheckoutProvider } from '@/core/records/orders';
import { flag, oneOf, optional, read, record, text } from '../fields';
import { notFound, refuse } from '../refusals';
import { settingsOf } from '../system';
import { defineTable, mustBeSignedIn, personOf, type World } from '../world';
import { gatewayHost } from './gatewayHosts';
import {
  offerThreadOf,
  type PaymentRow,
  paymentFor,
  payments,
  takeBookedPayments,
} from './payments';

export const provider = () => oneOf('qi_card', 'zain_cash', 'switch', 'fib');

/** The methods that are open for payment; `settings/checkout` changes them. */
const CHECKOUT = {
  qi_card: true,
  zain_cash: true,
  switch: true,
  fib: false,
  checkout_in_app: true,
  qi_card_sdk: true,
};

/** Whether buyers are asked for a way to pay, and how long a saved order waits; `settings/wallet` changes it. */
const WALLET: WalletCheck = { ask: false, hold_minutes: 24 * 60 };

export const walletSettings = (world: World) => settingsOf(world, 'wallet', WALLET);

export function refuseClosedMethod(world: World, method: CheckoutProvider): void {
  if (settingsOf(world, 'checkout', CHECKOUT)[method] !== true)
    throw refuse(
      409,
      'طريقة الدفع هذه غير متاحة الآن. اختر طريقة أخرى.',
      'This payment method is not available now. Choose another one.',
    );
}

/** Who said that they have a way to pay is not asked again. */
const walletAnswers = defineTable<{ id: string; has_wallet: boolean }>('wallet_answers');

const checkoutEvents = defineTable<{ id: string; [key: string]: unknown }>('checkout_events');

const STEPS = [
  'checkout_opened',
  'method_chosen',
  'gateway_redirected',
  'returned_from_gateway',
  'result_shown',
  'exit_reason',
] as const;

function outcomeOf(world: World, payment: PaymentRow): PaymentOutcome {
  const orderId = /^service-order-(.+)$/i.exec(payment.reference)?.[1];
  return {
    status: payment.status,
    refunded: payment.refunded,
    escrow_status: payment.escrow_status,
    hire_checkout_state: payment.hire_checkout_state,
    hire_checkout_job_id: payment.hire_checkout_job_id,
    offer_conversation_id: orderId
      ? offerThreadOf(world, orderId.toLowerCase())
      : payment.offer_conversation_id,
    transaction_id: payment.transaction_id,
    amount: payment.amount,
    provider: payment.provider,
  };
}

export function register(app: FastifyInstance, world: World): void {
  takeBookedPayments(world);

  app.get('/payments/checkout-capabilities', () => settingsOf(world, 'checkout', CHECKOUT));

  app.get('/payments/wallet-check', (request) => {
    const me = mustBeSignedIn(request);
    const { ask, hold_minutes } = walletSettings(world);
    return { ask: ask && !walletAnswers(world).get(me.id)?.has_wallet, hold_minutes };
  });

  app.post('/payments/wallet-check', (request) => {
    const me = mustBeSignedIn(request);
    const { has_wallet } = read(request.body, {
      has_wallet: flag(),
      context: oneOf('service_order', 'hire'),
      mobile: optional(flag()),
    });
    walletAnswers(world).add({ id: me.id, has_wallet });
    return { has_wallet };
  });

  app.get<{ Params: { reference: string } }>('/payments/outcome/:reference', (request) => {
    const me = mustBeSignedIn(request);
    const reference = request.params.reference.replace(/^gig-order-/i, 'service-order-');
    const payment = paymentFor(world, reference);
    if (!payment || ![null, me.id].includes(payment.payer_id)) throw notFound();
    return outcomeOf(world, payment);
  });

  app.get<{ Params: { id: string } }>('/payments/qi-card/sdk/:id', (request) => {
    const me = mustBeSignedIn(request);
    const payment = payments(world).get(request.params.id.toLowerCase());
    if (payment?.payer_id !== me.id || payment.provider !== 'qi_card') throw notFound();
    if (payment.status !== 'pending')
      throw refuse(
        409,
        'انتهت محاولة الدفع هذه. تجد حالتها في سجل المدفوعات.',
        'This payment attempt has ended. Payment history shows what became of it.',
      );
    payment.opened_at ??= world.iso();
    return {
      payment_id: payment.id,
      request_id: `request-${payment.id}`,
      // As payment companies write it.
      amount: payment.amount.toFixed(2),
      currency: 'IQD',
      account_id: 'nuvel-sandbox',
      base_url: `${gatewayHost(world, 'qi_card')}/api/v1`,
      public_key: 'sandbox',
      order_ref: payment.reference,
    };
  });

  app.post('/payments/checkout-events', (request) => {
    const event = read(request.body, {
      step: oneOf(...STEPS),
      client_platform: oneOf('mobile', 'web'),
      order_ref: optional(text({ max: 64 })),
      order_id: optional(text({ max: 36 })),
      provider: optional(provider()),
      outcome: optional(text({ max: 64 })),
      meta: optional(record(text())),
    });
    const by = personOf(request)?.id ?? null;
    checkoutEvents(world).add({ id: world.id(), at: world.iso(), by, ...event });
    return { noted: true };
  });
}
