import { create } from 'zustand';
import { notifyInAppReturn } from '@/core/appForeground';
import { isSafeAddress } from '@/core/config';
import { watchForMovingOn } from '@/core/movingOn';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { runOnce, underWay, useUnderWay } from '@/core/reads/underWay';
import type { PayUrl } from '@/core/records/money';
import { useAuthStore } from '@/core/session/authStore';
import { deviceValue } from '@/device/deviceValue';
import { openAddress } from '@/device/openAddress';
import { walletApp } from '@/device/walletApp';
import { askIfPaid } from './askIfPaid';
import { notePageOver, notePaymentBegun, notePaymentOutside } from './begunPayments';
import { qiCardPaymentId } from './gatewayLinks';
import { askQiCardMethod, payWithSuperQi } from './superQi';

/** What is being paid, as a pay sheet knows it. */
export type CheckoutMeta = {
  /** By which its payment is known: an order's id, or what else is paid for, such as `tip/ID`. */
  paidId: string;
  /** Whole dinars. */
  amount?: number | null;
  label?: string | null;
  subject?: { kind: 'order' | 'contract'; id: string };
  /** What the payment company's reference holds: "tip-" and the tip's id, or a milestone's id. */
  ref?: string;
};

type OpenPage = {
  /** Null while no payment page is open. */
  url: string | null;
  meta: CheckoutMeta | null;
  /** Counts the openings: each is a page of its own, even at the same address. */
  session: number;
  openedAt: number;
  /** The session of its buyer, which it may outlive. */
  buyerSession: number;
  /** It was open when the app ended. */
  isRestored: boolean;
};

type OpenCheckoutRecord = Pick<OpenPage, 'url' | 'openedAt' | 'meta'> & { userId: string };

const openCheckout = deviceValue<Partial<OpenCheckoutRecord>>(
  'nuvel:open-gateway-checkout',
  JSON.parse,
);
/** A page that was open when the app ended comes back for so long. */
const RESTORE_WINDOW_MS = 14 * 60 * 1000;
const RECENT_META_MS = 2 * 60 * 60 * 1000;

export const useGatewayCheckout = create<OpenPage>()(() => ({
  url: null,
  meta: null,
  session: 0,
  openedAt: 0,
  buyerSession: 0,
  isRestored: false,
}));

const isPageOpen = () => useGatewayCheckout.getState().url !== null;

// ---- What the server allows; each reading of the payment methods sets both ----

let inAppEnabled = true;
let qiSdkAllowed = false;

export function setCheckoutInAppEnabled(enabled: boolean): void {
  inAppEnabled = enabled;
}

export function setQiSdkAllowed(allowed: boolean): void {
  qiSdkAllowed = allowed;
}

export const qiSdkAvailable = () => qiSdkAllowed && walletApp() !== null;

// ---- Opening ----

let walletInFront = false;

const isResultPending = () => useAuthStore.getState().pendingDeepLink?.kind === 'payment_result';

/** True while a restart of the app would lose a payment's page or its result. */
export const isPaying = () => isPageOpen() || walletInFront || isResultPending();

/** Where the server takes the payment; `ref` as in `CheckoutMeta`. */
export type PaymentPage = { url: PayUrl; ref?: string };

/**
 * `open`: the buyer is on the way to pay. `paid`: they have paid already. `left`: they turned back, or
 * have something else in front of them. `unopened`: nothing on the phone opens the page.
 */
export type CheckoutEnd = 'open' | 'paid' | 'left' | 'unopened';

const wayKey = (paidId: string) => `payment-page:${paidId}`;

/** Whether the payment page of something is on its way. */
export const usePaymentStarting = (paidId: string | undefined): boolean =>
  useUnderWay(paidId && wayKey(paidId)) !== undefined;

/**
 * The one way in which money leaves the buyer: makes sure that it hasn't left already, has `askForPage`
 * get a payment page from the server, and leads there. Meanwhile a second press does nothing, whichever
 * screen it comes from.
 */
export async function openGatewayCheckout(
  purchase: CheckoutMeta,
  askForPage: () => Promise<PaymentPage | undefined>,
): Promise<CheckoutEnd> {
  const key = wayKey(purchase.paidId);
  if (underWay(key)) return 'left';
  return runOnce(key, async () => {
    const hasMovedOn = watchForMovingOn();
    const state = await askIfPaid(purchase);
    if (state !== 'unpaid') return state;
    const page = await askForPage();
    // A late page covers nothing that was opened since.
    if (!page || hasMovedOn()) return 'left';
    const { url, ...reference } = page;
    return openPage(String(url), { ...purchase, ...reference });
  });
}

/** Into the SuperQi wallet, the payment page in the app, or the browser. */
async function openPage(url: string, meta: CheckoutMeta): Promise<CheckoutEnd> {
  noteMeta(meta);
  const session = sessionNumber();
  // A result in front stays there: the buyer may just have paid.
  const isTooLate = () => session !== sessionNumber() || isResultPending();
  if (isTooLate()) return 'left';
  const paymentId = qiSdkAvailable() ? qiCardPaymentId(url) : null;
  const method = paymentId ? await askQiCardMethod() : 'card';
  if (method === 'cancel' || isTooLate()) return 'left';
  // Before anything opens: the phone may end the app while another one is in front.
  await notePaymentBegun(meta);
  if (isTooLate()) return 'left';
  if (paymentId && method === 'superqi') {
    await notePaymentOutside(meta.paidId);
    if (await payInWallet(paymentId)) return 'open';
    if (isTooLate()) return 'left';
  }
  if (inAppEnabled && isSafeAddress(url)) {
    showPage({ url, meta, openedAt: Date.now(), isRestored: false });
    return 'open';
  }
  await notePaymentOutside(meta.paidId);
  try {
    await openAddress(url);
    return 'open';
  } catch {
    void notePageOver(meta.paidId);
    return session === sessionNumber() ? 'unopened' : 'left';
  }
}

async function payInWallet(paymentId: string): Promise<boolean> {
  const session = sessionNumber();
  walletInFront = true;
  const link = await payWithSuperQi(paymentId);
  walletInFront = false;
  if (link && session === sessionNumber()) useAuthStore.getState().setPendingDeepLink(link);
  return link !== null;
}

function showPage(page: Omit<OpenPage, 'session' | 'buyerSession'>): void {
  const buyerSession = sessionNumber();
  useGatewayCheckout.setState(({ session }) => ({ ...page, buyerSession, session: session + 1 }));
}

/** Gives the milliseconds for which the page was open. */
export function closeGatewayCheckout(): number {
  const { url, meta, openedAt, buyerSession } = useGatewayCheckout.getState();
  if (url === null) return 0;
  if (meta && buyerSession === sessionNumber()) noteMeta(meta);
  useGatewayCheckout.setState({ url: null, meta: null, openedAt: 0 });
  void openCheckout.forget();
  return Math.max(0, Date.now() - openedAt);
}

// A result that comes from elsewhere, such as a wallet app, ends the page: it would cover the
// result, and the buyer could pay twice.
useAuthStore.subscribe(({ pendingDeepLink }, before) => {
  if (pendingDeepLink === before.pendingDeepLink || pendingDeepLink?.kind !== 'payment_result') {
    return;
  }
  if (isPageOpen()) notifyInAppReturn(closeGatewayCheckout());
  else void openCheckout.forget();
});

// ---- The page that was open when the app ended ----

export async function rememberOpenCheckout(userId: string): Promise<void> {
  const { url, openedAt, meta } = useGatewayCheckout.getState();
  if (url === null || !userId) return;
  await openCheckout.write({ url, openedAt, userId, meta });
}

/** True when the page is open again, at the address that it was first opened with. */
export async function restoreGatewayCheckout(
  userId: string | undefined,
  now = Date.now(),
): Promise<boolean> {
  if (!userId || isPageOpen()) return false;
  const session = sessionNumber();
  const record = await openCheckout.read();
  // A page that was opened meanwhile has a record of its own by now.
  if (!record || isPageOpen()) return false;

  const { url, meta = null } = record;
  const openedAt = Number(record.openedAt);
  const age = now - openedAt;
  const isWanted =
    inAppEnabled &&
    session === sessionNumber() &&
    record.userId === userId &&
    age >= 0 &&
    age < RESTORE_WINDOW_MS &&
    !isResultPending();
  if (!isWanted || typeof url !== 'string' || !isSafeAddress(url)) {
    void openCheckout.forget();
    return false;
  }
  if (meta) noteMeta(meta);
  showPage({ url, meta, openedAt, isRestored: true });
  return true;
}

// ---- What was paid for last, for the result that follows ----

let recent: { meta: CheckoutMeta; at: number } | null = null;

function noteMeta(meta: CheckoutMeta): void {
  recent = { meta, at: Date.now() };
}

export function recentCheckoutMeta(now = Date.now()): CheckoutMeta | null {
  const isFresh = recent && recent.at <= now && now <= recent.at + RECENT_META_MS;
  return isFresh ? recent!.meta : null;
}

onSessionEnd(() => {
  recent = null;
  // A page that came back with a session that was over already comes back again with its owner.
  if (useGatewayCheckout.getState().isRestored) {
    useGatewayCheckout.setState({ url: null, meta: null });
  }
});
