import { forgetSession, forgetUnsentWork } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import type { AlertRequest } from '@/device/alertQueue';
import * as alerts from '@/device/alerts';
import { removeItem, setItem } from '@/device/keyValue';
import {
  isSurelyUnpaid,
  notePaymentBegun,
  notePaymentOver,
  notePaymentResult,
} from './begunPayments';

const KEY = 'nuvel:begun-payments';
const TIP = 'tip/o1';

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
  expect(await isSurelyUnpaid(TIP)).toBe(true);
  await notePaymentBegun(TIP);
  expect(await isSurelyUnpaid(TIP)).toBe(false);
  answers(/haven't paid/);
  expect(await isSurelyUnpaid(TIP)).toBe(true);
  expect(asked).toHaveBeenCalledTimes(2);
  expect(await isSurelyUnpaid(TIP)).toBe(true);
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
  await notePaymentBegun(TIP);
  await notePaymentResult(TIP, verdict, { kind: 'payment_result', ...link });
  expect(await isSurelyUnpaid(TIP)).toBe(isSettled);
});

const storedFor = (owner: string, ...ago: number[]) =>
  setItem(
    KEY,
    JSON.stringify({
      owner,
      payments: Object.fromEntries(
        ago.map((ms) => [`tip/${ms}`, { state: 'begun', at: Date.now() - ms, begunAt: 0 }]),
      ),
    }),
  );

test('it outlives the app and a sign-out, and is nobody else’s', async () => {
  await storedFor('somebody else', 1000);
  expect(await isSurelyUnpaid('tip/1000')).toBe(true);
  await storedFor(me.id, 1000, 10_800_000);
  expect(await isSurelyUnpaid('tip/1000')).toBe(false);
  expect(await isSurelyUnpaid('tip/10800000')).toBe(true);
  await forgetSession();
  await forgetUnsentWork();
  expect(await isSurelyUnpaid('tip/1000')).toBe(false);
});

test('a payment that is paid is not undone by another attempt that was called off', async () => {
  const order = '00000000-0000-4000-8000-000000000000';
  const link = { kind: 'payment_result' } as const;
  await notePaymentBegun(order);
  await notePaymentResult(order, 'verifying', { ...link, status: 'success' });
  await notePaymentResult(order, 'unpaid', { ...link, status: 'cancel' });
  expect(await isSurelyUnpaid(order)).toBe(false);
});

test('of what two windows know the latest counts', async () => {
  await storedFor(me.id, 1000);
  notePaymentOver('tip/1000');
  expect(await isSurelyUnpaid('tip/1000')).toBe(true);
  await storedFor(me.id, -1000);
  notePaymentOver('tip/-1000');
  expect(await isSurelyUnpaid('tip/-1000')).toBe(false);
});
