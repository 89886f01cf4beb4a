import { act, renderHook } from '@testing-library/react-native';
import type { PaymentOutcome } from '@/core/api/paymentsApi';
import type { PaymentReturnStatus } from '@/core/deepLinks';
import type { ServiceOrder } from '@/core/records/orders';
import { outcomeVerdict, shortPaymentRef } from './paymentConfirmation';
import { usePaymentConfirmation } from './usePaymentConfirmation';

const ORDER = '0b8e3c86-2f6e-4f0a-9d7e-0a1b2c3d4e5f';
const ORDER_REFERENCE = `Service-Order-${ORDER.toUpperCase()}`;

type Status = ServiceOrder['status'] | null;
type Ending = Partial<PaymentOutcome>;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** `statuses`: what each check finds, the last one from then on; null is a failed question. */
async function confirm(
  statuses: Status[],
  {
    gateway,
    outcome,
    reference = ORDER_REFERENCE,
    user = 'me',
  }: {
    gateway?: PaymentReturnStatus;
    outcome?: Ending;
    reference?: string;
    user?: string;
  } = {},
) {
  let checks = 0;
  const fetchOrders = jest.fn(async () => {
    const status = statuses[Math.min(checks++, statuses.length - 1)];
    if (!status) throw new Error('No line');
    return [{ id: ORDER, status }];
  });
  const fetchOutcome = jest.fn(async () => {
    if (!outcome) throw new Error('No line');
    return outcome as PaymentOutcome;
  });
  const view = await renderHook(
    ({ recheck }: { recheck: number }) =>
      usePaymentConfirmation(reference, user, fetchOrders, fetchOutcome, {
        gatewayStatus: gateway,
        recheck,
      }),
    { initialProps: { recheck: 0 } },
  );
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await pass(0);
  return { view, pass, fetchOrders, fetchOutcome };
}

test.each<[string, Status[], Parameters<typeof confirm>[1], string, number]>([
  ['paid at once, whatever the page said', ['in_progress'], { gateway: 'fail' }, 'success', 1],
  ['paid while it waits', ['pending', null, 'pending_requirements'], {}, 'success', 3],
  ['never told', ['pending'], { gateway: 'success' }, 'pending_confirmation', 6],
  ['not paid', ['pending'], { gateway: 'cancel' }, 'unpaid', 4],
  [
    'not paid, but the last question failed',
    ['pending', 'pending', 'pending', null],
    { gateway: 'cancel' },
    'pending_confirmation',
    4,
  ],
  ['cancelled', ['cancelled'], { outcome: { refunded: false } }, 'fail', 1],
  ['cancelled, paid afterwards', ['cancelled'], { outcome: { refunded: true } }, 'refunded', 1],
  ['cancelled, and nobody knows of money', ['cancelled'], {}, 'fail', 1],
  [
    'cancelled, though the company has the money, and nobody could be asked about it',
    ['cancelled'],
    { gateway: 'success' },
    'pending_confirmation',
    6,
  ],
  ['nobody signed in', ['in_progress'], { user: '' }, 'pending_confirmation', 0],
  ['an unknown reference', ['in_progress'], { reference: ORDER }, 'pending_confirmation', 0],
])('an order: %s', async (_what, statuses, given, verdict, checks) => {
  const { view, pass, fetchOrders } = await confirm(statuses, given);
  await pass(60_000);
  expect(view.result.current).toBe(verdict);
  expect(fetchOrders).toHaveBeenCalledTimes(checks);
});

test('other payments are settled by their outcome; asking again begins anew', async () => {
  const outcome: Ending = { status: 'pending' };
  const { view, pass, fetchOutcome } = await confirm(['pending'], {
    outcome,
    reference: 'tip-0a1b2c3d',
    gateway: 'fail',
  });
  expect(view.result.current).toBe('verifying');
  await pass(10_000);
  expect(view.result.current).toBe('pending_confirmation');
  outcome.status = 'completed';
  await view.rerender({ recheck: 1 });
  await pass(0);
  expect(view.result.current).toBe('success');
  expect(fetchOutcome).toHaveBeenCalledTimes(5);
});

test('leaving ends the questions', async () => {
  const { view, pass, fetchOrders } = await confirm(['pending']);
  await view.unmount();
  await pass(60_000);
  expect(fetchOrders).toHaveBeenCalledTimes(1);
});

test.each<[Ending, string | null]>([
  [{ status: 'completed' }, 'success'],
  [{ status: 'completed', escrow_status: 'refunded' }, 'refunded'],
  [{ status: 'pending', refunded: true }, 'refunded'],
  [{ status: 'cancelled' }, 'fail'],
  [{ status: 'processing' }, null],
])('the outcome %j means %s', (outcome, verdict) => {
  expect(outcomeVerdict(outcome as PaymentOutcome)).toBe(verdict);
});

test('a payment is named by its last eight characters', () => {
  const references = [ORDER_REFERENCE, 'tip-0A1B2C3D4E', 'short', '', undefined];
  expect(references.map(shortPaymentRef)).toEqual(['2c3d4e5f', '1B2C3D4E', 'short', null, null]);
});
