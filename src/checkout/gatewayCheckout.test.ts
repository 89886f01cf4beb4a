import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import type { AlertRequest } from '@/device/alertQueue';
import type { SuperQiPayRequest, SuperQiPayResult } from '@/device/walletApp';
import {
  closeGatewayCheckout,
  isPaying,
  openGatewayCheckout,
  recentCheckoutMeta,
  rememberOpenCheckout,
  restoreGatewayCheckout,
  setCheckoutInAppEnabled,
  setQiSdkAllowed,
  useGatewayCheckout,
} from './gatewayCheckout';

const mockStored = new Map<string, string>();
const mockOpened = jest.fn(async (_url: string) => {});
const mockPay = jest.fn<Promise<SuperQiPayResult>, [SuperQiPayRequest]>();
let mockAnswer = '';
jest.mock('@/device/keyValue', () => ({
  getItem: async (key: string) => mockStored.get(key) ?? null,
  setItem: async (key: string, value: string) => void mockStored.set(key, value),
  removeItem: async (key: string) => void mockStored.delete(key),
}));
jest.mock('@/device/openAddress', () => ({ openAddress: (url: string) => mockOpened(url) }));
jest.mock('@/device/walletApp', () => ({ walletApp: () => ({ payWithSuperQi: mockPay }) }));
jest.mock('@/device/alerts', () => ({
  alert: ({ buttons, onDismiss }: AlertRequest) =>
    (buttons?.find(({ text }) => text === mockAnswer)?.onPress ?? onDismiss)?.(),
}));
jest.mock('@/core/api/paymentsApi', () => ({
  paymentsApi: { getQiCardWalletPayment: async () => ({ payment_id: 'P', order_ref: 'tip-1' }) },
}));

const KEY = 'nuvel:open-gateway-checkout';
const PAGE = 'https://pay.zaincash.example/pay/1';
const QI_PAGE = 'https://pay.qicard.example/api/v1/payment/0b8e3c86-2f6e-4f0a-9d7e-0a1b2c3d4e5f';
const MINUTE = 60_000;
const meta = { paidId: 'o1', amount: 25_000, label: 'Logo' };

const openPage = (url: string) => openGatewayCheckout(meta, async () => ({ url: url as never }));

const openUrl = () => useGatewayCheckout.getState().url;
const pendingLink = () => useAuthStore.getState().pendingDeepLink;

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000_000_000 });
  mockStored.clear();
  mockOpened.mockClear();
  mockPay.mockReset();
  setCheckoutInAppEnabled(true);
  setQiSdkAllowed(false);
  closeGatewayCheckout();
  useAuthStore.setState({ pendingDeepLink: null });
});
afterEach(() => jest.useRealTimers());

test('a page opens in the app, else in the browser; a second one is a page of its own', async () => {
  expect(await openPage(PAGE)).toBe('open');
  const first = useGatewayCheckout.getState();
  expect(first).toMatchObject({ url: PAGE, meta, openedAt: Date.now() });
  await openPage(PAGE);
  expect(useGatewayCheckout.getState()).toMatchObject({ session: first.session + 1 });
  jest.advanceTimersByTime(5000);
  expect([closeGatewayCheckout(), closeGatewayCheckout()]).toEqual([5000, 0]);

  await openPage('http://pay.example');
  setCheckoutInAppEnabled(false);
  await openPage(PAGE);
  expect(mockOpened.mock.calls).toEqual([['http://pay.example'], [PAGE]]);
  expect(openUrl()).toBeNull();
  mockOpened.mockRejectedValueOnce(new Error('No browser'));
  expect(await openPage(PAGE)).toBe('unopened');
});

test.each<
  [string, Partial<{ after: number; user: string; inApp: boolean; result: boolean }>, boolean]
>([
  ['soon afterwards', { after: 14 * MINUTE - 1 }, true],
  ['too late', { after: 14 * MINUTE }, false],
  ['after the clock was set back', { after: -1 }, false],
  ['for somebody else', { user: 'other' }, false],
  ['with pages in the browser', { inApp: false }, false],
  ['beside the result of a payment', { result: true }, false],
])('the page that the app ended with comes back: %s', async (_when, given, comesBack) => {
  const { after = 0, user = 'me', inApp = true, result = false } = given;
  await openPage(PAGE);
  await rememberOpenCheckout('me');
  const record = mockStored.get(KEY)!;
  closeGatewayCheckout();
  const openedAt = Date.now();

  if (result)
    useAuthStore.getState().setPendingDeepLink({ kind: 'payment_result', status: 'fail' });
  mockStored.set(KEY, record);
  setCheckoutInAppEnabled(inApp);
  expect(await restoreGatewayCheckout(user, openedAt + after)).toBe(comesBack);
  expect(openUrl()).toBe(comesBack ? PAGE : null);
  if (comesBack) expect(useGatewayCheckout.getState()).toMatchObject({ meta, openedAt });
  else expect(mockStored.has(KEY)).toBe(false);
});

test('who may have paid is asked, and only then the server for another page', async () => {
  useAuthStore.setState({ user: { id: 'me' } as User });
  const paidTip = { paidId: 'tip/o1' };
  const askForPage = jest.fn(async () => ({ url: PAGE as never }));
  const pay = () => openGatewayCheckout(paidTip, askForPage);
  expect(await pay()).toBe('open');
  mockAnswer = "I paid, I'll wait";
  expect(await pay()).toBe('paid');
  expect(askForPage).toHaveBeenCalledTimes(1);
  mockAnswer = "I haven't paid, go on";
  expect(await pay()).toBe('open');
  useAuthStore.setState({ user: null });
});

test('a result that comes from elsewhere ends the page for good', async () => {
  await openPage(PAGE);
  await rememberOpenCheckout('me');
  useAuthStore.getState().setPendingDeepLink({ kind: 'payment_result', status: 'success' });
  expect(openUrl()).toBeNull();
  expect(mockStored.has(KEY)).toBe(false);
  expect(recentCheckoutMeta()).toEqual(meta);
  expect(isPaying()).toBe(true);
  // Nor does another one cover it, such as an earlier press leads to.
  expect([await openPage(PAGE), openUrl()]).toEqual(['left', null]);
  useAuthStore.getState().clearPendingDeepLink();
  expect(isPaying()).toBe(false);
});

test('what was paid for is remembered for two hours, and never for the next person', async () => {
  await openPage(PAGE);
  const now = Date.now();
  expect(recentCheckoutMeta(now + 120 * MINUTE)).toEqual(meta);
  expect(recentCheckoutMeta(now + 120 * MINUTE + 1)).toBeNull();
  expect(recentCheckoutMeta(now - 1)).toBeNull();
  void forgetSession();
  // The page that is still open goes on saying what is paid.
  expect(useGatewayCheckout.getState()).toMatchObject({ url: PAGE, meta });
  closeGatewayCheckout();
  expect(recentCheckoutMeta()).toBeNull();
});

describe('a Qi Card payment with the wallet on the phone', () => {
  const link = { kind: 'payment_result', orderId: 'tip-1' };
  beforeEach(() => setQiSdkAllowed(true));

  test.each<[string, string, SuperQiPayResult | null, boolean, object | null]>([
    ['turned back', '', null, false, null],
    ['by card', 'Card', null, true, null],
    ['paid', 'SuperQi app', { status: 'success' }, true, { status: 'success' }],
    [
      'closed',
      'SuperQi app',
      { status: 'closed' },
      true,
      { status: 'cancel', reason: 'superqi_closed' },
    ],
    [
      'failed',
      'SuperQi app',
      { status: 'failed', message: 'x'.repeat(200) },
      true,
      { status: 'fail', reason: 'x'.repeat(120) },
    ],
    ['no wallet after all', 'SuperQi app', null, true, null],
  ])('%s', async (_how, answer, ending, opened, told) => {
    mockAnswer = answer;
    if (ending) mockPay.mockResolvedValue(ending);
    else mockPay.mockRejectedValue(new Error('It did not start'));
    expect(await openPage(QI_PAGE)).toBe(opened ? 'open' : 'left');
    expect(pendingLink()).toEqual(told && { ...link, ...told });
    // Without the wallet the card page of the same payment takes its place.
    expect(openUrl()).toBe(opened && !told ? QI_PAGE : null);
  });

  test('the session ends in the wallet: nothing opens for whoever comes next', async () => {
    mockAnswer = 'SuperQi app';
    mockPay.mockImplementation(async () => {
      void forgetSession();
      return { status: 'success' };
    });
    await openPage(QI_PAGE);
    mockPay.mockImplementation(async () => {
      void forgetSession();
      throw new Error('It did not start');
    });
    expect(await openPage(QI_PAGE)).toBe('left');
    expect([pendingLink(), openUrl()]).toEqual([null, null]);
  });
});
