import type { PaidProvider } from '@/core/api/paymentsApi';
import type {
  HolderRelationship,
  PayoutAccount,
  PayoutProvider,
  QiCardTarget,
} from '@/core/records/money';
import { isIraqiMobile } from '@/core/words';
import { accountPhone } from '../payoutRules';

/** What is typed about a payout account, and when it may be saved. */

export const PAYOUT_PROVIDERS = ['qi_card', 'zain_cash', 'fib'] as const satisfies PayoutProvider[];

export type PayoutForm = {
  qiCardPhone: string;
  qiCardHolderName: string;
  qiCardAccountNumber: string;
  qiCardTarget: QiCardTarget | '';
  zainCashPhone: string;
  zainCashHolderName: string;
  holderRelationship: HolderRelationship | '';
};

export const EMPTY_PAYOUT_FORM: PayoutForm = {
  qiCardPhone: '',
  qiCardHolderName: '',
  qiCardAccountNumber: '',
  qiCardTarget: '',
  zainCashPhone: '',
  zainCashHolderName: '',
  holderRelationship: '',
};

/** The saved values that a form is compared with; null for what was never saved. */
export type SavedPayoutDetails = {
  phone: string | null;
  accountNumber: string | null;
  holderName: string | null;
  relationship: HolderRelationship | null;
  target: QiCardTarget | null;
};

// ---- The fields of each provider ----

export const PHONE_FIELD = { qi_card: 'qiCardPhone', zain_cash: 'zainCashPhone' } as const;
export const HOLDER_FIELD = {
  qi_card: 'qiCardHolderName',
  zain_cash: 'zainCashHolderName',
} as const;

export const payoutPhone = (provider: PaidProvider, form: PayoutForm) =>
  form[PHONE_FIELD[provider]].trim();

/** With single blanks, as the server keeps names. */
export const typedHolderName = (provider: PaidProvider, form: PayoutForm) =>
  form[HOLDER_FIELD[provider]].trim().replace(/\s+/g, ' ');

// ---- Where Qi Card earnings go ----

export function formQiCardTarget({
  qiCardTarget,
  qiCardAccountNumber,
}: PayoutForm): QiCardTarget | '' {
  return qiCardTarget || (qiCardAccountNumber.trim() ? 'card_account' : '');
}

/** Accounts from before the question was asked have only the number to tell it. */
export function declaredQiCardTarget(
  account: PayoutAccount | null | undefined,
): QiCardTarget | null {
  const target = account?.qi_card_payout_target;
  if (target === 'superqi_wallet' || target === 'card_account') return target;
  return account?.qi_card_account_number ? 'card_account' : null;
}

// ---- Saved values ----

export function savedPayoutDetails(
  provider: PaidProvider,
  account: PayoutAccount | null | undefined,
): SavedPayoutDetails {
  const isQiCard = provider === 'qi_card';
  const holderName = isQiCard ? account?.qi_card_holder_name : account?.zain_cash_holder_name;
  return {
    phone: (account && accountPhone(account)) || null,
    accountNumber: account?.qi_card_account_number || null,
    holderName: holderName || null,
    relationship: account?.holder_relationship || null,
    target: isQiCard ? declaredQiCardTarget(account) : null,
  };
}

/** The form with a provider's fields as they are saved; the others stay as they were. */
export function formWithSavedDestination(
  form: PayoutForm,
  provider: PaidProvider,
  account: PayoutAccount,
): PayoutForm {
  if (provider === 'zain_cash') {
    return {
      ...form,
      zainCashPhone: account.zain_cash_phone ?? '',
      zainCashHolderName: account.zain_cash_holder_name ?? '',
    };
  }
  return {
    ...form,
    qiCardPhone: account.qi_card_phone ?? '',
    qiCardHolderName: account.qi_card_holder_name ?? '',
    qiCardAccountNumber: account.qi_card_account_number ?? '',
    qiCardTarget: declaredQiCardTarget(account) ?? '',
  };
}

// ---- Checks ----

/** A saved phone in use is never tested again: it can't be typed over. */
export function newPayoutPhoneInvalid(
  provider: PaidProvider,
  form: PayoutForm,
  savedPhoneInUse: string | null,
): boolean {
  const phone = payoutPhone(provider, form);
  return !savedPhoneInUse && phone !== '' && !isIraqiMobile(phone);
}

export function holderNameIsNew(
  provider: PaidProvider,
  form: PayoutForm,
  savedName: string | null,
): boolean {
  const name = typedHolderName(provider, form);
  return name !== '' && name !== (savedName ?? '');
}

/** Whose account it is must be said for each new name. */
export function holderRelationshipMissing(
  provider: PaidProvider,
  form: PayoutForm,
  savedName: string | null,
): boolean {
  return holderNameIsNew(provider, form, savedName) && form.holderRelationship === '';
}

/** All that the provider needs is there. Number and relationship have checks of their own. */
export function canSubmitPayout(
  provider: PaidProvider,
  form: PayoutForm,
  savedPhoneInUse: string | null,
): boolean {
  if (!payoutPhone(provider, form)) return false;
  if (newPayoutPhoneInvalid(provider, form, savedPhoneInUse)) return false;
  if (provider === 'zain_cash') return true;
  const target = formQiCardTarget(form);
  const hasDestination =
    target === 'superqi_wallet' ||
    (target === 'card_account' && form.qiCardAccountNumber.trim() !== '');
  return form.qiCardHolderName.trim() !== '' && hasDestination;
}

// ---- The account of each provider ----

export const accountOf = (accounts: readonly PayoutAccount[], provider: PaidProvider) =>
  accounts.find((one) => one.provider === provider) ?? null;

/** What a seller looks at first: their only account, else Qi Card. */
export function firstProvider(accounts: readonly PayoutAccount[] = []): PaidProvider {
  const hasOnlyZainCash = !accountOf(accounts, 'qi_card') && accountOf(accounts, 'zain_cash');
  return hasOnlyZainCash ? 'zain_cash' : 'qi_card';
}

/** A change that is gone was called off, unless it was confirmed meanwhile: a hold tells that. */
export function isChangeCancelled(before: PayoutAccount | null, now: PayoutAccount | null) {
  return !now?.pending_change && now?.payout_hold_until === before?.payout_hold_until;
}
