import { paymentsApi } from '@/core/api/paymentsApi';
import { rememberLastKnown } from '@/core/live/lastKnown';
import { sessionNumber } from '@/core/personalMemory';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { PayoutAccount } from '@/core/records/money';
import { useAuthStore } from '@/core/session/authStore';

const PAYOUT_READY = 'payout-ready';

/** All that a payout to a Qi Card needs: for the wallet the phone number is enough. */
export function isQiCardPayoutComplete(account: PayoutAccount): boolean {
  const { qi_card_phone, qi_card_holder_name, qi_card_account_number } = account;
  const isWallet = account.qi_card_payout_target === 'superqi_wallet';
  return Boolean(qi_card_phone && qi_card_holder_name && (qi_card_account_number || isWallet));
}

/** Whether earnings could be sent somewhere, be the account checked yet or not. */
export function hasPayoutAccount(accounts: readonly PayoutAccount[]): boolean {
  return accounts.some((account) =>
    account.provider === 'qi_card'
      ? isQiCardPayoutComplete(account)
      : Boolean(account.zain_cash_phone || account.fib_phone),
  );
}

/** For whoever has loaded the accounts anyway, in the session that `askedIn` numbers. */
export function notePayoutAccounts(accounts: readonly PayoutAccount[], askedIn: number): void {
  if (askedIn !== sessionNumber()) return;
  const isReady = hasPayoutAccount(accounts);
  rememberLastKnown(PAYOUT_READY, isReady);
  changeRead<boolean>(PAYOUT_READY, () => isReady);
}

/** Null while nobody knows. */
export function usePayoutReady(): boolean | null {
  const saysNo = useAuthStore(({ user }) => user?.is_payout_ready === false);
  const { value } = useServerRead<boolean>(PAYOUT_READY, {
    ask: async () => hasPayoutAccount(await paymentsApi.getAccounts()),
    keptMs: Number.POSITIVE_INFINITY,
    start: saysNo ? false : undefined,
  });
  return value ?? null;
}
