import type { PayoutAccount } from '@/core/records/money';
import { ltrIsolate } from '@/core/words';
import { isValidIqdEntry, parseIqdAmount } from '@/ui/money';
import {
  accountNeedsUpdate,
  holdEndsAt,
  maskedDestination,
  type PayoutAmountError,
  payableAccounts,
  payoutAmountError,
  payoutProviderName,
} from '../payoutRules';

/** What a seller has put in for a withdrawal. */
export type WithdrawalDraft = {
  accountId: string | null;
  /** Null while the amount follows the balance. */
  typed: string | null;
  /** The balance, in whole dinars, that it was typed against. */
  balance: number | null;
};

export const NEW_WITHDRAWAL: WithdrawalDraft = { accountId: null, typed: null, balance: null };

/** A typed amount stays as long as the balance has it. */
export function draftForBalance(draft: WithdrawalDraft, balance: number): WithdrawalDraft {
  const isTooMuch = draft.typed !== null && (parseIqdAmount(draft.typed) ?? 0) > balance;
  return { ...draft, balance, typed: isTooMuch ? String(balance) : draft.typed };
}

type Given = {
  draft: WithdrawalDraft;
  available: number;
  accounts: readonly PayoutAccount[] | null | undefined;
  minimum: number;
  now: number;
};

/** All that the card for withdrawals shows of its draft; null when there is nobody to pay. */
export function withdrawalState({ draft, available, accounts, minimum, now }: Given) {
  const payable = payableAccounts(accounts);
  const account = payable.find(({ id }) => id === draft.accountId) ?? payable[0];
  if (!account) return null;
  const balance = Math.floor(available);
  const text = draft.typed ?? String(balance);
  const amount = parseIqdAmount(text);
  const belowMinimum = balance < minimum;
  const heldUntil = holdEndsAt(account, now);
  const fault: PayoutAmountError | 'invalid' | null =
    amount !== null && !isValidIqdEntry(text)
      ? 'invalid'
      : payoutAmountError(amount, available, minimum);
  return {
    payable,
    account,
    balance,
    text,
    amount,
    fault,
    belowMinimum,
    heldUntil,
    needsUpdate: accountNeedsUpdate(account),
    isBlocked: belowMinimum || heldUntil !== null || fault !== null,
  };
}

/** "Qi Card ••4567" */
export function destinationLabel(account: PayoutAccount, ar: boolean): string {
  const provider = payoutProviderName(account.provider, ar);
  const masked = maskedDestination(account) ?? '';
  // The dots would else follow the digits.
  return `${provider} ${ar && masked ? ltrIsolate(masked) : masked}`.trim();
}
