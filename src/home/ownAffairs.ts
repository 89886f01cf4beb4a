import { recheckPayments } from '@/checkout/askIfPaid';
import { paymentsApi } from '@/core/api/paymentsApi';
import { usersApi } from '@/core/api/usersApi';
import { HOME_SUMMARY_READ } from '@/core/homeSummary';
import { recallLastKnown } from '@/core/live/lastKnown';
import { ACTIVE_BUYING_KEY, ACTIVE_SELLING_KEY, activeOrdersKey } from '@/core/orders/orderStatus';
import { invalidateReads, READ_KEYS } from '@/core/reads/readCache';
import { reloadReads, useServerRead } from '@/core/reads/serverRead';
import type { HomeSummary } from '@/core/records/account';
import type { ServiceOrder } from '@/core/records/orders';
import { useAuthStore } from '@/core/session/authStore';
import { INTENT_GATE_READ } from '@/core/useIntentGate';
import { hasReadyPayoutAccount, isAccountReviewed, payableAccounts } from '@/money/payoutRules';
import { PENDING_REFUNDS_READ, type PendingRefund, pendingRefunds } from '@/money/pendingRefunds';
import { useMinimumPayout } from '@/money/usePayoutRules';
import { afterHomeDrawn } from '@/shell/state/homeDrawn';
import { activeOrders } from './activeOrders';

/**
 * What the home page tells of the person's own affairs. Each card asks for its part when it is drawn;
 * `reloadOwnAffairs` asks again for all that is shown.
 */
const SELLER_BALANCE_READ = 'home.seller-balance';

export function reloadOwnAffairs(): void {
  // The server hears of a payment without the app: a remembered answer would ask for it again. Cards,
  // which ask a moment later, and the badges share the new one.
  const isAskedToPay = recallLastKnown<HomeSummary>(HOME_SUMMARY_READ)?.unpaid_orders?.length;
  if (isAskedToPay) invalidateReads(READ_KEYS.homeSummary);
  void recheckPayments();
  // What the profile lacks may be there by now.
  const { user, fetchUser } = useAuthStore.getState();
  if (user && user.profile_completeness < 100) void fetchUser();
  for (const key of [
    HOME_SUMMARY_READ,
    ACTIVE_BUYING_KEY,
    ACTIVE_SELLING_KEY,
    SELLER_BALANCE_READ,
    PENDING_REFUNDS_READ,
    INTENT_GATE_READ,
  ]) {
    reloadReads(key);
  }
}

/** `settled`: there is something to show, or the server could not be asked. */
export type Affair<T> = { value: T | undefined; settled: boolean };

/** The page is drawn first, at a start as well as on the way back to it. */
const ASK_DELAY_MS = 50;

function useAffair<T>(key: string, ask: () => Promise<T>): Affair<T> {
  const { value, error } = useServerRead<T>(key, {
    async ask() {
      await afterHomeDrawn(ASK_DELAY_MS);
      return ask();
    },
    keptMs: Number.POSITIVE_INFINITY,
  });
  return { value, settled: value !== undefined || error !== null };
}

export const useHomeSummary = () =>
  useAffair<HomeSummary>(HOME_SUMMARY_READ, () => usersApi.homeSummary());

export const useActiveOrders = (selling: boolean) =>
  useAffair<ServiceOrder[]>(activeOrdersKey(selling), () =>
    activeOrders(selling ? 'selling' : 'buying'),
  );

export const usePendingRefunds = () =>
  useAffair<PendingRefund[]>(PENDING_REFUNDS_READ, pendingRefunds);

export type SellerBalance = {
  available: number;
  /** Card earnings that can't be withdrawn yet. */
  clearing: number;
  hasAccount: boolean;
  accountReady: boolean;
};

async function askForBalance(): Promise<SellerBalance> {
  const summary = await paymentsApi.getSummary();
  return {
    available: summary.available_balance ?? 0,
    clearing: summary.clearing_balance ?? 0,
    hasAccount:
      payableAccounts(summary.payment_accounts).length > 0 ||
      isAccountReviewed(summary.payment_accounts),
    accountReady: hasReadyPayoutAccount(summary.payment_accounts, Date.now()),
  };
}

export function useSellerBalance() {
  const balance = useAffair(SELLER_BALANCE_READ, askForBalance);
  return { ...balance, minimum: useMinimumPayout() };
}
