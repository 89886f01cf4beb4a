import type { KnownPayment } from '@/checkout/begunPayments';
import { friendlyGatewayReason } from '@/core/orders/gatewayReason';
import type { ServiceOrder } from '@/core/records/orders';
import { describeCancellation, inBrief, orderPaymentState } from './cancellationWords';

const UNKNOWN = 'This order was cancelled. No further actions are available.';

test.each([
  [
    'buying',
    'Mutually cancelled (requested by client): ',
    'You asked to cancel and the seller agreed; the amount is being returned to you. The payment fee may be kept.',
  ],
  [
    'buying',
    'Mutually cancelled (requested by freelancer): bank reversed the card payment',
    'The seller asked to cancel and you agreed; the amount is being returned to you. Reason: bank reversed the card payment',
  ],
  [
    'selling',
    'mutually cancelled (requested by CLIENT):   changed my mind ',
    'The buyer asked to cancel and you agreed; the amount is being returned to the buyer. Reason: changed my mind',
  ],
  [
    'selling',
    'Mutually cancelled (requested by freelancer):',
    'You asked to cancel and the buyer agreed; the amount is being returned to the buyer.',
  ],
  [
    'selling',
    'Mutually cancelled (requested by staff):',
    'Cancelled by mutual agreement; the buyer is being refunded.',
  ],
  [
    'buying',
    'Buyer self-cancel before requirements: other',
    'You cancelled this order before sending the requirements; the amount is being returned to the same payment method. The payment fee may be kept.',
  ],
  [
    'buying',
    'Cancelled & refunded by support:',
    'Support cancelled the order and refunded the buyer.',
  ],
  [
    'buying',
    'Cancelled & refunded by support: fraud',
    'Support cancelled the order and refunded the buyer. Reason: fraud',
  ],
  [
    'selling',
    'Dispute resolved: refund to buyer. The files never opened',
    'The dispute was resolved with a refund to the buyer. The files never opened',
  ],
  ['buying', ' ', UNKNOWN],
  [
    null,
    'Mutually cancelled (requested by freelancer):',
    'The seller asked to cancel and the buyer agreed; the amount is being returned to the buyer.',
  ],
  [
    null,
    'Auto-cancel: no requirements',
    'Cancelled automatically as the buyer sent no requirements.',
  ],
] as const)('%s, "%s": paid', (side, reason, text) => {
  expect(describeCancellation(reason, side, false)).toEqual({ text, unpaid: false });
});

test.each([
  [
    'buying',
    'Cancelled by buyer before payment',
    'You cancelled this order before paying. Nothing was charged.',
  ],
  [
    'selling',
    'Payment was not completed before checkout expired',
    "The payment wasn't finished before the checkout page expired. Nothing was charged.",
  ],
  [
    'buying',
    'Insufficient funds',
    "The payment didn't go through: Not enough balance in the wallet. Nothing was charged.",
  ],
] as const)('%s, "%s": nothing charged', (side, reason, text) => {
  expect(describeCancellation(reason, side, false)).toEqual({ text, unpaid: true });
});

test('a list cuts a long reason behind the own words, between two words', () => {
  const own = 'You asked to cancel and the seller agreed; the amount is being returned to you.';
  expect(inBrief(own)).toBe(own);
  const brief = inBrief(`${own} Reason: ${'plans changed '.repeat(20)}`);
  expect(brief).toMatch(/^You asked.* to you\. Reason: (plans changed )+plans( changed)?…$/);
  expect(brief.length).toBeLessThan(200);
});

test('whom a dispute gives the money back learns how much, and where it goes', () => {
  const paid = { price_paid: 250_000, payment_provider: 'zain_cash' };
  const told = (side: 'buying' | 'selling') =>
    describeCancellation('Dispute resolved: refund to buyer. Nothing opened', side, false, paid)
      .text;
  expect(told('buying')).toBe(
    'The dispute was resolved with a refund to the buyer. 250,000 IQD is being returned to the same payment method (Zain Cash). Nothing opened',
  );
  expect(told('selling')).not.toMatch('250,000');
});

test.each([['requirements_submitted_at'], ['due_date']])(
  'an unknown reason of a paid order (%s) never claims that nothing was charged',
  (sign) => {
    const order = {
      status: 'cancelled',
      cancellation_reason: 'Closed after review',
      requirements_submitted_at: null,
      delivered_at: null,
      due_date: null,
      [sign]: '2026-03-01T10:00:00Z',
    } as unknown as ServiceOrder;
    expect(orderPaymentState(order, 'buying', false)).toEqual({
      note: { text: UNKNOWN, unpaid: false },
      unpaid: false,
    });
  },
);

test.each([
  ['E7', "The payment didn't go through: Not enough balance in the wallet. Nothing was charged."],
  [
    'Cancelled by buyer before payment',
    'You cancelled this order before paying. Nothing was charged.',
  ],
])('a day on which the work would be due is no sign of a payment: %s', (reason, text) => {
  const order = {
    status: 'cancelled',
    cancellation_reason: reason,
    due_date: '2026-03-01T10:00:00Z',
  } as ServiceOrder;
  expect(orderPaymentState(order, 'buying', false)).toEqual({
    note: { text, unpaid: true },
    unpaid: true,
  });
});

test.each([
  [
    'Visa/Mastercard payment declined: insufficient funds',
    "The card's bank declined the Visa / Mastercard payment",
  ],
  ['Declined, card locked', 'Wrong PIN, or the wallet is locked'],
  ['Error E7', 'Not enough balance in the wallet'],
  ['shipping problem', 'The payment did not complete at the gateway'],
  ['ERR_5021-B', 'The payment did not complete at the gateway (ERR_5021-B)'],
  ['Wallet does not exist', 'The wallet number is wrong or not active'],
])('the gateway says "%s"', (message, text) => {
  expect(friendlyGatewayReason(message, false)).toBe(text);
});

test('an order that takes no money any more says so to its buyer, and sends nobody to pay twice', () => {
  const note = (side: 'buying' | 'selling', can_pay: boolean, payment: KnownPayment = null) =>
    orderPaymentState({ status: 'pending', can_pay } as ServiceOrder, side, false, payment).note;
  expect(note('buying', false)).toEqual({
    text: 'This order can no longer be paid. If you want the service, order it again.',
    unpaid: true,
  });
  expect(note('buying', false, 'begun')).toMatchObject({
    text: expect.stringMatching(/can no longer be paid\. If you paid, don't pay again\./),
    unpaid: false,
  });
  expect([note('buying', true), note('selling', false)]).toEqual([null, null]);
});

test.each([
  ['begun', 'If you were charged', true],
  ['paid', 'If you were charged', false],
  ['refunded', 'on its way back', false],
] as const)(
  'who may have been charged is told so; a payment %s: %s; order again: %s',
  (payment, text, again) => {
    const cancellation_reason = 'Payment was not completed before checkout expired';
    const order = { status: 'cancelled', cancellation_reason } as ServiceOrder;
    expect(orderPaymentState(order, 'buying', false, payment).note).toEqual({
      text: expect.stringContaining(text),
      unpaid: again,
    });
  },
);
