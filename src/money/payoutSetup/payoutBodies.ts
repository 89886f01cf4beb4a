import type {
  PaidProvider,
  PayoutAccountPayload,
  PayoutChangePayload,
} from '@/core/api/paymentsApi';
import type { PayoutAccount } from '@/core/records/money';
import { normalizeIraqiPhone } from '@/core/words';
import { cleanAccountNumber } from './accountNumber';
import {
  formQiCardTarget,
  type PayoutForm,
  payoutPhone,
  type SavedPayoutDetails,
  typedHolderName,
} from './payoutForm';

/** What goes to the server: a new account as it was typed, or only what changes of a saved one. */

export function buildPayoutPayload(provider: PaidProvider, form: PayoutForm): PayoutAccountPayload {
  const holder_relationship = form.holderRelationship || null;
  if (provider === 'zain_cash') {
    return {
      provider,
      holder_relationship,
      ...typedOnly({
        zain_cash_phone: form.zainCashPhone.trim(),
        zain_cash_holder_name: form.zainCashHolderName.trim(),
      }),
    };
  }
  const target = formQiCardTarget(form);
  return {
    provider,
    holder_relationship,
    ...typedOnly({
      qi_card_phone: form.qiCardPhone.trim(),
      qi_card_holder_name: form.qiCardHolderName.trim(),
      qi_card_account_number: target === 'superqi_wallet' ? '' : form.qiCardAccountNumber.trim(),
      qi_card_payout_target: target,
    }),
  };
}

function typedOnly<T extends Record<string, string>>(fields: T) {
  const typed = Object.entries(fields).filter(([, value]) => value !== '');
  return Object.fromEntries(typed) as { [K in keyof T]?: Exclude<T[K], ''> };
}

/** Null when nothing that is saved would change: what is merely added needs no confirmation. */
export function buildPayoutChange(
  provider: PaidProvider,
  form: PayoutForm,
  saved: SavedPayoutDetails,
  replacingPhone: boolean,
): PayoutChangePayload | null {
  const destination = changedDestination(provider, form, saved, replacingPhone);
  const name = typedHolderName(provider, form);
  const relationship = form.holderRelationship || null;
  const nameChanged = saved.holderName !== null && name !== '' && name !== saved.holderName;
  const relationshipChanged =
    saved.relationship !== null && relationship !== null && relationship !== saved.relationship;
  if (Object.keys(destination).length === 0 && !nameChanged && !relationshipChanged) return null;

  const sendsRelationship = nameChanged || relationship !== saved.relationship;
  return {
    provider,
    holder_relationship: sendsRelationship ? relationship : null,
    ...destination,
    ...(name !== '' && name !== saved.holderName && { holder_name: name }),
  };
}

function changedDestination(
  provider: PaidProvider,
  form: PayoutForm,
  saved: SavedPayoutDetails,
  replacingPhone: boolean,
): Pick<PayoutChangePayload, 'phone' | 'payout_target' | 'account_number'> {
  const phone = normalizeIraqiPhone(payoutPhone(provider, form));
  const phoneChanged = replacingPhone && saved.phone !== null && phone !== saved.phone;
  const changed = phoneChanged && phone !== '' ? { phone } : {};
  if (provider !== 'qi_card') return changed;

  const target = formQiCardTarget(form);
  const targetChanged = saved.target !== null && target !== '' && target !== saved.target;
  const number = cleanAccountNumber(form.qiCardAccountNumber);
  const numberChanged =
    target === 'card_account' &&
    number !== '' &&
    number !== saved.accountNumber &&
    (saved.accountNumber !== null || targetChanged);
  return {
    ...changed,
    ...(targetChanged && { payout_target: target }),
    ...(numberChanged && { account_number: number }),
  };
}

/** What is read once more before a first save. */
export function payoutSaveEcho(payload: PayoutAccountPayload): { number: string; holder: string } {
  return {
    number:
      payload.qi_card_account_number || payload.qi_card_phone || payload.zain_cash_phone || '',
    holder: payload.qi_card_holder_name || payload.zain_cash_holder_name || '',
  };
}

/** Whether a saved account has all that was sent, which it keeps in forms of its own. */
export function holdsPayload(
  account: PayoutAccount | undefined,
  { provider: _provider, ...sent }: PayoutAccountPayload,
): boolean {
  return Object.entries(sent).every(
    ([field, value]) =>
      value === null ||
      asKept(field, value) === asKept(field, String(account?.[field as keyof typeof sent] ?? '')),
  );
}

function asKept(field: string, value: string): string {
  if (field.endsWith('_phone')) return normalizeIraqiPhone(value);
  if (field.endsWith('_number')) return cleanAccountNumber(value);
  return value.trim().replace(/\s+/g, ' ');
}
