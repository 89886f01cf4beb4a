import { renderHook } from '@testing-library/react-native';
import { type PaymentOutcome, paymentsApi } from '@/core/api/paymentsApi';
import { servicesApi } from '@/core/api/servicesApi';
import { notifyInAppReturn } from '@/core/appForeground';
import { forgetSession, forgetUnsentWork } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import type { AlertRequest } from '@/device/alertQueue';
import * as alerts from '@/device/alerts';
import { removeItem, setItem } from '@/device/keyValue';
import { isSurelyUnpaid, recheckPayments } from './askIfPaid';
import {
  notePaymentBegun,
  notePaymentOutside,
  notePaymentOver,
  notePaymentResult,
  useUnconfirmedPayments,
} from './begunPayments';
import type { PaymentVerdict } from './paymentConfirmation';

const KEY = 'nuvel:begun-payments';
const TIP = 'tip/o1';
const ORDER = '00000000-0000-4000-8000-000000000000';
const HOUR_MS = 3_600_000;

const isUnpaid = (paidId: string) => isSurelyUnpaid({ paidId });
const begin = (paidId: string) => notePaymentBegun({ paidId });

const me = { id: 'me' } as User;
let asked: jest.SpyInstance;
/** What the buyer answers when they are asked. */
const answers = (words: RegExp) =>
  asked.mockImplementation(({ buttons }: AlertRequest) =>
    buttons?.find(({ text }) => words.test(text))?.onPress?.(),
  );

beforeAll(() => {
  asked = jest.spyOn(alerts, 'alert');
  useAuthStore.setState({ user: me });
});
beforeEach(async () => {
  await removeItem(KEY);
  await forgetSession();
  asked.mockReset();
  answers(/I paid/);
});

test('a payment that was begun is asked about until its buyer or somebody else knows how it ended', async () => {
  expect(await isUnpaid(TIP)).toBe(true);
  await begin(TIP);
  expect(await isUnpaid(TIP)).toBe(false);
  answers(/haven't paid/);
  expect(await isUnpaid(TIP)).toBe(true);
  expect(asked).toHaveBeenCalledTimes(2);
  expect(await isUnpaid(TIP)).toBe(true);
  expect(asked).toHaveBeenCalledTimes(2);
});

test.each([
  ['unpaid', { status: 'cancel' }, true],
  ['pending_confirmation', { status: 'fail' }, true],
  ['success', { status: 'success' }, true],
  ['refunded', { status: 'unknown' }, true],
  ['pending_confirmation', { status: 'success' }, false],
  ['pending_confirmation', { status: 'unknown' }, false],
  // Who only left the wallet may have paid there.
  ['unpaid', { status: 'cancel', reason: 'superqi_closed' }, false],
] as const)('the result %s after %j settles it: %s', async (verdict, link, isSettled) => {
  await begin(TIP);
  await notePaymentResult(TIP, verdict, { kind: 'payment_result', ...link });
  expect(await isUnpaid(TIP)).toBe(isSettled);
});

const storedFor = (owner: string, ago: number, state = 'begun') =>
  setItem(
    KEY,
    JSON.stringify({ [`tip/${ago}`]: { state, at: Date.now() - ago, begunAt: 0, owner } }),
  );

test.each([
  ['begun', 6, false],
  ['begun', 8, true],
  ['paid', 6, false],
  ['paid', 8, true],
  // By a clock that was put right since.
  ['paid', -60, false],
])('one that was %s %d days ago no longer matters: %s', async (state, days, isForgotten) => {
  const ago = days * 24 * HOUR_MS;
  await storedFor(me.id, ago, state);
  expect(await isUnpaid(`tip/${ago}`)).toBe(isForgotten);
});

test('it outlives the app and a sign-out, and is nobody else’s', async () => {
  await storedFor('somebody else', 1000);
  expect(await isUnpaid('tip/1000')).toBe(true);
  await storedFor(me.id, 1000);
  expect(await isUnpaid('tip/1000')).toBe(false);
  await forgetSession();
  await forgetUnsentWork();
  expect(await isUnpaid('tip/1000')).toBe(false);
});

test('a payment that is paid is not undone by another attempt that was called off', async () => {
  const link = { kind: 'payment_result' } as const;
  await begin(ORDER);
  await notePaymentResult(ORDER, 'verifying', { ...link, status: 'success' });
  await notePaymentResult(ORDER, 'unpaid', { ...link, status: 'cancel' });
  expect(await isUnpaid(ORDER)).toBe(false);
});

/** The company's word on one page, as it comes back to the app. */
const hear = (status: 'success' | 'cancel', verdict: PaymentVerdict = 'pending_confirmation') =>
  notePaymentResult(TIP, verdict, { kind: 'payment_result', status });

test('who has paid on the site, whose result leads here, is asked before they pay again', async () => {
  const link = { kind: 'payment_result', status: 'success' } as const;
  await notePaymentResult(ORDER, 'pending_confirmation', link);
  expect(await isUnpaid(ORDER)).toBe(false);
});

test('what the company calls paid is asked about no more once the server says that it failed', async () => {
  await begin(TIP);
  await hear('success');
  await hear('success', 'fail');
  expect(await isUnpaid(TIP)).toBe(true);
});

describe('who says that they have not paid', () => {
  beforeEach(async () => {
    answers(/haven't paid/);
    await begin(TIP);
  });

  test('is asked again once they have left the app, as long as a page stands in the browser', async () => {
    await notePaymentOutside(TIP);
    expect([await isUnpaid(TIP), await isUnpaid(TIP)]).toEqual([true, true]);
    expect(asked).toHaveBeenCalledTimes(1);
    notifyInAppReturn(1000);
    answers(/I paid/);
    expect(await isUnpaid(TIP)).toBe(false);
  });

  test.each([
    ['closed', () => {}, true],
    ['open in the browser', () => notePaymentOutside(TIP), false],
    ['paid, says the company', () => hear('success'), false],
  ])('and whose next page is cancelled: the first one was %s', async (_what, end, isSettled) => {
    await end();
    expect(await isUnpaid(TIP)).toBe(true);
    await begin(TIP);
    await hear('cancel');
    await hear('cancel', 'unpaid');
    answers(/I paid/);
    expect(await isUnpaid(TIP)).toBe(isSettled);
  });
});

test('a tip that is called off is known by what the company calls it, also after a restart', async () => {
  await notePaymentBegun({ paidId: TIP, ref: 'tip-77' });
  await forgetSession();
  const link = { kind: 'payment_result', orderId: 'tip-77', status: 'cancel' } as const;
  await notePaymentResult(null, 'verifying', link);
  expect(await isUnpaid(TIP)).toBe(true);
  expect(asked).not.toHaveBeenCalled();
});

test('of what two windows know the latest counts', async () => {
  await storedFor(me.id, 1000);
  notePaymentOver('tip/1000');
  expect(await isUnpaid('tip/1000')).toBe(true);
  await notePaymentResult('tip/-1000', 'success', { kind: 'payment_result', status: 'success' });
  await storedFor(me.id, -1000);
  expect(await isUnpaid('tip/-1000')).toBe(false);
});

test('a clock that was an hour ahead holds on to nothing', async () => {
  await storedFor(me.id, -HOUR_MS);
  const tip = `tip/${-HOUR_MS}`;
  expect(await isUnpaid(tip)).toBe(false);
  answers(/haven't paid/);
  expect(await isUnpaid(tip)).toBe(true);
  asked.mockClear();
  expect(await isUnpaid(tip)).toBe(true);
  expect(asked).not.toHaveBeenCalled();
});

test('who pays on the phone meanwhile makes it forget nobody’s payment', async () => {
  await begin(TIP);
  await forgetSession();
  useAuthStore.setState({ user: { id: 'somebody else' } as User });
  expect(await isUnpaid(TIP)).toBe(true);
  await begin('tip/o2');
  // The first one's page has stood in the browser.
  await hear('success');
  await forgetSession();
  useAuthStore.setState({ user: me });
  expect(await isUnpaid('tip/o2')).toBe(true);
  expect(await isUnpaid(TIP)).toBe(false);
});

test('a late word on one attempt says nothing of the next', async () => {
  await begin(ORDER);
  let answer = (_outcome: PaymentOutcome) => {};
  const outcome = jest.spyOn(paymentsApi, 'getOutcome');
  outcome.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const check = recheckPayments();
  await new Promise((later) => setTimeout(later, 2));
  await begin(ORDER);
  answer({ status: 'cancelled' } as PaymentOutcome);
  await check;
  outcome.mockRejectedValueOnce(new Error('No line'));
  expect(await isUnpaid(ORDER)).toBe(false);
});

test('what is paid here is not undone by a page that was cancelled on a laptop', async () => {
  await begin(ORDER);
  await notePaymentResult(ORDER, 'verifying', { kind: 'payment_result', status: 'success' });
  const outcome = jest.spyOn(paymentsApi, 'getOutcome');
  outcome.mockResolvedValue({ status: 'cancelled' } as PaymentOutcome);
  await recheckPayments();
  expect(await isUnpaid(ORDER)).toBe(false);
  outcome.mockReset();
});

test('who takes back that they have paid is asked no more once their next page is cancelled', async () => {
  await begin(ORDER);
  const outcome = jest.spyOn(paymentsApi, 'getOutcome');
  outcome.mockRejectedValueOnce(new Error('No line'));
  expect(await isUnpaid(ORDER)).toBe(false);
  outcome.mockResolvedValue({ status: 'cancelled' } as PaymentOutcome);
  answers(/haven't paid/);
  expect(await isUnpaid(ORDER)).toBe(true);
  await begin(ORDER);
  asked.mockClear();
  expect(await isUnpaid(ORDER)).toBe(true);
  expect(asked).not.toHaveBeenCalled();
  outcome.mockReset();
});

test('a paid order that does not come asks for no money meanwhile', async () => {
  await begin(ORDER);
  const paid = { status: 'completed' } as PaymentOutcome;
  jest.spyOn(paymentsApi, 'getOutcome').mockResolvedValueOnce(paid);
  jest.spyOn(servicesApi, 'findMyOrder').mockRejectedValueOnce(new Error('No line'));
  expect(await isUnpaid(ORDER)).toBe(false);
  expect(asked).not.toHaveBeenCalled();
  const { result } = await renderHook(useUnconfirmedPayments);
  expect(result.current(ORDER)).toBe(true);
});
