import { paymentsApi } from '@/core/api/paymentsApi';
import type { PayoutAccount } from '@/core/records/money';
import { useServerRead } from '@/core/serverRead';
import { useNews } from '@/orders/useNews';

export const loadPayoutAccounts = (): Promise<PayoutAccount[]> => paymentsApi.getAccounts();

/** The seller's payout accounts, as of the latest return to the app or notification. */
export function usePayoutAccounts() {
  const accounts = useServerRead('payout-accounts', { ask: loadPayoutAccounts });
  useNews(accounts.reloadQuietly);
  return accounts;
}
