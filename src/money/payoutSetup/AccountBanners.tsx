import type { PayoutRules, PendingPayoutChange } from '@/core/records/money';
import { isAr, t } from '@/core/words';
import { NoteBox } from '@/ui/NoteBox';
import { TextLink } from '@/ui/TextLink';
import { accountNumberSpan } from './accountNumber';
import { accountDate } from './payoutSetupTexts';
import { pendingItems } from './pendingChangeTexts';

type PendingChangeBannerProps = {
  pending: PendingPayoutChange;
  cancelling: boolean;
  onCancel: () => void;
};

export function PendingChangeBanner({ pending, cancelling, onCancel }: PendingChangeBannerProps) {
  return (
    <NoteBox
      tone="brand"
      icon="mail"
      texts={[
        t(
          'تغيير بانتظار تأكيدك عبر البريد: ',
          'A change is waiting for you to confirm it by email: ',
        ) + pendingItems(pending, isAr),
        t('الرابط صالح حتى ', 'The link works until ') + accountDate(pending.expires_at),
      ]}
    >
      <TextLink role="button" disabled={cancelling} onPress={onCancel}>
        {t('إلغاء التغيير', 'Cancel change')}
      </TextLink>
    </NoteBox>
  );
}

type NeedsUpdateBannerProps = { fields: readonly string[] | null | undefined; rules: PayoutRules };

/** Saved details that today's form would refuse. */
export function NeedsUpdateBanner({ fields, rules }: NeedsUpdateBannerProps) {
  if (!fields?.length) return null;
  const span = accountNumberSpan(rules, isAr);
  const faults = [
    fields.includes('phone') &&
      t(
        'رقم الهاتف المحفوظ لا يبدو رقم موبايل عراقياً صحيحاً.',
        "Your saved phone number doesn't look like a valid Iraqi mobile number.",
      ),
    fields.includes('account_number') &&
      t(
        `رقم حساب كي كارد المحفوظ لا يطابق الصيغة (${span}).`,
        `Your saved Qi Card account number doesn't match the format (${span} digits).`,
      ),
    t('صحّحه حتى تصلك أرباحك.', 'Please correct it so your earnings reach you.'),
  ];
  return <NoteBox tone="warning" icon="warning" texts={[faults.filter(Boolean).join(' ')]} />;
}
