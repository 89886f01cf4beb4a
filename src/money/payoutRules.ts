import { dateFormat } from '@/core/dates';
import type { PayoutAccount, PayoutProvider } from '@/core/records/money';
import { MINIMUM_PAYOUT_IQD } from '@/ui/money';

/** Who can be paid out, how much, and where to; the server has the last word on each payout. */

/** While the server names no minimum of its own. */
export const DEFAULT_MINIMUM_PAYOUT_IQD = MINIMUM_PAYOUT_IQD;
/** No minimum lies below it, whatever the server names. */
export const PAYOUT_SCHEMA_MIN_IQD = 1000;

// ---- Accounts ----

export function payableAccounts(accounts: readonly PayoutAccount[] | null | undefined) {
  return (accounts ?? []).filter(
    ({ status, provider }) => status === 'verified' && provider !== 'fib',
  );
}

/** The person has done their part: nobody can be paid until the staff have done theirs. */
export const isAccountReviewed = (accounts: readonly PayoutAccount[] | null | undefined) =>
  (accounts ?? []).some(({ status, provider }) => status === 'pending' && provider !== 'fib');

/** Changed details are held back for a while: until then, in milliseconds; null when nothing is. */
export function holdEndsAt(
  { payout_hold_until }: Pick<PayoutAccount, 'payout_hold_until'>,
  now: number,
): number | null {
  const end = Date.parse(payout_hold_until ?? '');
  return end > now ? end : null;
}

export function hasReadyPayoutAccount(
  accounts: readonly PayoutAccount[] | null | undefined,
  now: number,
): boolean {
  return payableAccounts(accounts).some((account) => holdEndsAt(account, now) === null);
}

/** Saved details that today's form would refuse; the account is paid all the same. */
export function accountNeedsUpdate({ needs_update }: Pick<PayoutAccount, 'needs_update'>): boolean {
  return Array.isArray(needs_update) && needs_update.length > 0;
}

// ---- Amounts ----

/** From what the server says, which may be anything. */
export function minimumPayout(named: unknown): number {
  if (typeof named !== 'number' || !Number.isFinite(named) || named <= 0) {
    return DEFAULT_MINIMUM_PAYOUT_IQD;
  }
  return Math.max(named, PAYOUT_SCHEMA_MIN_IQD);
}

export function canWithdrawNow(
  available: number,
  accountReady: boolean,
  minimum: number = DEFAULT_MINIMUM_PAYOUT_IQD,
): boolean {
  const whole = Math.floor(available);
  return accountReady && whole > 0 && whole >= minimum;
}

export type PayoutAmountError = 'empty' | 'below_min' | 'above_available';

export function payoutAmountError(
  amount: number | null,
  available: number,
  minimum: number = DEFAULT_MINIMUM_PAYOUT_IQD,
): PayoutAmountError | null {
  if (amount === null || amount <= 0) return 'empty';
  if (amount < Math.max(minimum, PAYOUT_SCHEMA_MIN_IQD)) return 'below_min';
  return amount > Math.floor(available) ? 'above_available' : null;
}

// ---- How an account is named and shown ----

const PHONE_FIELDS = {
  qi_card: 'qi_card_phone',
  zain_cash: 'zain_cash_phone',
  fib: 'fib_phone',
} as const satisfies Record<PayoutProvider, keyof PayoutAccount>;

export function accountPhone(account: PayoutAccount): string | null {
  const field = PHONE_FIELDS[account.provider];
  return (field && account[field]) ?? null;
}

const TAIL = 4;

/** "••4567": enough to know one's own account by. */
export function maskedDestination(account: PayoutAccount): string | null {
  const destination = accountPhone(account) ?? account.qi_card_account_number ?? '';
  const digits = destination.replace(/[^0-9]/g, '');
  return digits.length < TAIL ? null : `••${digits.slice(-TAIL)}`;
}

const PROVIDER_NAMES: Record<PayoutProvider, { ar: string; en: string }> = {
  qi_card: { ar: 'كي كارد', en: 'Qi Card' },
  zain_cash: { ar: 'زين كاش', en: 'Zain Cash' },
  fib: { ar: 'مصرف العراق الأول', en: 'FIB' },
};

export function payoutProviderName(provider: string, ar: boolean): string {
  if (!Object.hasOwn(PROVIDER_NAMES, provider)) return provider ?? '';
  return PROVIDER_NAMES[provider as PayoutProvider][ar ? 'ar' : 'en'];
}

/** By the phone's own clock, as its owner reads it. */
export const formatPayoutDate = dateFormat({
  year: 'numeric',
  month: 'short',
  day: 'numeric',
  hour: 'numeric',
  minute: '2-digit',
});
