import { startTestSandbox, type TestSandbox } from '@/core/api/testSandbox';
import { forgetSession, forgetUnsentWork } from '@/core/personalMemory';
import type { AlertRequest } from '@/device/alertQueue';
import * as alerts from '@/device/alerts';
import { getItem, setItem } from '@/device/keyValue';
import {
  isSurelyUnpaid,
  notePaymentBegun,
  notePaymentOver,
  notePaymentResult,
} from './begunPayments';

const KEY = 'nuvel:begun-payments';
const TIP = 'tip/o1';

let sandbox: TestSandbox;
let asked: jest.SpyInstance;
/** What the buyer answers when they are asked. */
const answers = (words: RegExp) =>
  asked.mockImplementation(({ buttons }: AlertRequest) =>
    buttons?.find(({ text }) => words.test(text))?.onPress?.(),
  );

beforeAll(async () => {
  sandbox = await startTestSandbox();
  asked = jest.spyOn(alerts, 'alert');
});
afterAll(() => sandbox.close());
beforeEach(async () => {
  await forgetUnsentWork();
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
  notePaymentResult(TIP, verdict, { kind: 'payment_result', ...link });
  expect(await isSurelyUnpaid(TIP)).toBe(isSettled);
});

test('it outlives the app, its session, but not its owner', async () => {
  const stored = { [TIP]: { at: Date.now() - 60_000 }, 'tip/old': { at: Date.now() - 7_200_000 } };
  await setItem(KEY, JSON.stringify(stored));
  expect(await isSurelyUnpaid(TIP)).toBe(false);
  expect(await isSurelyUnpaid('tip/old')).toBe(true);
  await forgetSession();
  expect(await isSurelyUnpaid(TIP)).toBe(false);
  await forgetUnsentWork();
  expect(await isSurelyUnpaid(TIP)).toBe(true);
  expect(await getItem(KEY)).toBeNull();
});

test('what is over does not come back with what an earlier run has stored', async () => {
  await setItem(KEY, JSON.stringify({ [TIP]: { at: Date.now() } }));
  notePaymentOver(TIP);
  expect(await isSurelyUnpaid(TIP)).toBe(true);
  expect(asked).not.toHaveBeenCalled();
});
