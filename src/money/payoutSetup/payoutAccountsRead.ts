import { paymentsApi } from '@/core/api/paymentsApi';
import { sessionNumber } from '@/core/personalMemory';
import { useServerRead } from '@/core/reads/serverRead';
import type { PayoutAccount } from '@/core/records/money';
import { notePayoutAccounts } from '@/listing/payout/usePayoutReady';

/** The editor of services reminds the seller of payouts as long as there is no account for them. */
export async function loadPayoutAccounts(): Promise<PayoutAccount[]> {
  const askedIn = sessionNumber();
  const accounts = await paymentsApi.getAccounts();
  notePayoutAccounts(accounts, askedIn);
  return accounts;
}

/** The seller's payout accounts, as of the latest return to the app or notification. */
export const usePayoutAccounts = () =>
  useServerRead('payout-accounts', { ask: loadPayoutAccounts });
