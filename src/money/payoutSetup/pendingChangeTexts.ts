import type { PendingPayoutChange, QiCardTarget } from '@/core/records/money';
import { bidiIsolate } from '@/core/words';
import { HOLDER_RELATIONSHIP_OPTIONS, qiCardTargetLabel } from './payoutChoices';

type Pending = PendingPayoutChange | null | undefined;
type Bilingual = { ar: string; en: string };

/** Stands below a field whose new value waits for its confirmation. */
export function pendingFieldNote(
  pending: Pending,
  field: 'phone' | 'account_number' | 'holder_name',
): Bilingual | null {
  const { phone_tail, account_number_tail, holder_name } = pending ?? {};
  if (field === 'phone' && phone_tail) {
    return {
      ar: `الرقم الجديد المنتهي بـ ${phone_tail} بانتظار تأكيدك من بريدك. يبقى الرقم أعلاه هو المعتمد حتى تؤكّد.`,
      en: `The new number ending ${phone_tail} is waiting for you to confirm it by email. The number above stays in use until you do.`,
    };
  }
  if (field === 'account_number' && account_number_tail) {
    return {
      ar: `رقم الحساب الجديد المنتهي بـ ${account_number_tail} بانتظار تأكيدك من بريدك. يبقى الرقم أعلاه هو المعتمد حتى تؤكّد.`,
      en: `The new account number ending ${account_number_tail} is waiting for you to confirm it by email. The number above stays in use until you do.`,
    };
  }
  if (field === 'holder_name' && holder_name) {
    return {
      ar: 'الاسم الجديد بانتظار تأكيدك من بريدك. يبقى الاسم أعلاه هو المعتمد حتى تؤكّد.',
      en: 'The new name is waiting for you to confirm it by email. The name above stays in use until you do.',
    };
  }
  return null;
}

const TARGET_SUMMARIES: Record<QiCardTarget, Bilingual> = {
  superqi_wallet: {
    ar: 'الاستلام على محفظة سوبر كي بانتظار تأكيدك من بريدك',
    en: 'Payouts to the SuperQi wallet waiting for your email confirmation',
  },
  card_account: {
    ar: 'الاستلام على البطاقة برقم الحساب بانتظار تأكيدك من بريدك',
    en: 'Payouts to the card by account number waiting for your email confirmation',
  },
};

/** A pending change in one line: the most telling thing that it changes. */
export function pendingSummary(pending: PendingPayoutChange): Bilingual {
  const { phone_tail, account_number_tail, payout_target } = pending;
  if (phone_tail) {
    return {
      ar: `رقم جديد ينتهي بـ ${phone_tail} بانتظار تأكيدك من بريدك`,
      en: `New number ending ${phone_tail} waiting for your email confirmation`,
    };
  }
  if (account_number_tail) {
    return {
      ar: `رقم حساب جديد ينتهي بـ ${account_number_tail} بانتظار تأكيدك من بريدك`,
      en: `New account number ending ${account_number_tail} waiting for your email confirmation`,
    };
  }
  if (payout_target) {
    return TARGET_SUMMARIES[payout_target] ?? TARGET_SUMMARIES.card_account;
  }
  return {
    ar: 'تغيير بانتظار تأكيدك من بريدك',
    en: 'Change waiting for your email confirmation',
  };
}

/** All that a pending change holds, one thing after the other. */
export function pendingItems(pending: PendingPayoutChange, ar: boolean): string {
  const { phone_tail, account_number_tail, holder_name, payout_target } = pending;
  const relationship = HOLDER_RELATIONSHIP_OPTIONS.find(
    ({ value }) => value === pending.holder_relationship,
  );
  const target = payout_target && qiCardTargetLabel(payout_target, ar);
  const items = ar
    ? [
        phone_tail && `هاتف ينتهي بـ ${phone_tail}`,
        account_number_tail && `حساب ينتهي بـ ${account_number_tail}`,
        holder_name && `اسم صاحب الحساب: ${bidiIsolate(holder_name)}`,
        target && `وجهة الاستلام: ${target}`,
        relationship && `صاحب الحساب: ${relationship.ar}`,
      ]
    : [
        phone_tail && `phone ending ${phone_tail}`,
        account_number_tail && `account ending ${account_number_tail}`,
        holder_name && `holder name: ${holder_name}`,
        target && `destination: ${target}`,
        relationship && `account holder: ${relationship.en}`,
      ];
  return items.filter(Boolean).join(ar ? '، ' : ', ');
}
