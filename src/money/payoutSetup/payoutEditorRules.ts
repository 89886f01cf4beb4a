import type { PaidProvider } from '@/core/api/paymentsApi';
import type { PayoutAccount, PayoutRules } from '@/core/records/money';
import { newAccountNumberError } from './accountNumber';
import { buildPayoutChange } from './payoutBodies';
import {
  canSubmitPayout,
  EMPTY_PAYOUT_FORM,
  formQiCardTarget,
  HOLDER_FIELD,
  holderNameIsNew,
  holderRelationshipMissing,
  newPayoutPhoneInvalid,
  type PayoutForm,
  PHONE_FIELD,
  savedPayoutDetails,
} from './payoutForm';

/**
 * What the editor keeps of one provider. The relationship is the one that was picked; a phone that is
 * to replace the saved one is typed beside it, as the saved one stays in use.
 */
export type PayoutDraft = PayoutForm & { newPhone: string };
export const EMPTY_PAYOUT_DRAFT: PayoutDraft = { ...EMPTY_PAYOUT_FORM, newPhone: '' };

type Editing = {
  provider: PaidProvider;
  draft: PayoutDraft;
  /** The provider's saved account. */
  account: PayoutAccount | null;
  replacingPhone: boolean;
  rules: PayoutRules;
  ar: boolean;
};

/** All that follows from what is typed and what is saved. */
export function payoutEditorState({
  provider,
  draft: { newPhone, ...typed },
  account,
  replacingPhone,
  rules,
  ar,
}: Editing) {
  const saved = savedPayoutDetails(provider, account);
  const savedPhoneInUse = replacingPhone ? null : saved.phone;
  const nameIsNew = holderNameIsNew(provider, typed, saved.holderName);
  const form: PayoutForm = {
    ...typed,
    [PHONE_FIELD[provider]]:
      savedPhoneInUse ?? (replacingPhone ? newPhone : typed[PHONE_FIELD[provider]]),
    holderRelationship: typed.holderRelationship || (nameIsNew ? '' : (saved.relationship ?? '')),
  };
  const relationshipMissing = holderRelationshipMissing(provider, form, saved.holderName);
  const numberError = newAccountNumberError(provider, form, saved, rules, ar);
  return {
    /** As it would be sent. */
    form,
    target: formQiCardTarget(form),
    savedPhoneInUse,
    nameIsNew,
    relationshipMissing,
    numberError,
    phoneInvalid: newPayoutPhoneInvalid(provider, form, savedPhoneInUse),
    change: account && buildPayoutChange(provider, form, saved, replacingPhone),
    isComplete:
      canSubmitPayout(provider, form, savedPhoneInUse) &&
      numberError === null &&
      !relationshipMissing,
  };
}

/** Another name than the saved one asks anew whose account it is, and so does the way back. */
export function typedHolder(
  provider: PaidProvider,
  draft: PayoutDraft,
  name: string,
  savedName: string | null,
): Partial<PayoutDraft> {
  const typed = { [HOLDER_FIELD[provider]]: name };
  const wasNew = holderNameIsNew(provider, draft, savedName);
  const isNew = holderNameIsNew(provider, { ...draft, ...typed }, savedName);
  return savedName && wasNew !== isNew ? { ...typed, holderRelationship: '' } : typed;
}
