import type { PaidProvider } from '@/core/api/paymentsApi';
import { ltrIsolate, t } from '@/core/words';
import { buildPayoutPayload, payoutSaveEcho } from './payoutBodies';
import type { PayoutForm } from './payoutForm';

export const discardQuestion = {
  title: t('تجاهل التغييرات؟', 'Discard changes?'),
  message: t(
    'لم تُحفظ بيانات الاستلام التي كتبتها، وستُفقد.',
    "The payout details you typed aren't saved and will be lost.",
  ),
};

/** What can't simply be corrected later is read once more. */
export function firstSaveQuestion(provider: PaidProvider, form: PayoutForm) {
  const { number, holder } = payoutSaveEcho(buildPayoutPayload(provider, form));
  const details = [
    t(`الرقم: ${ltrIsolate(number)}`, `Number: ${ltrIsolate(number)}`),
    holder && t(`اسم صاحب الحساب: ${holder}`, `Holder name: ${holder}`),
  ];
  const warning = t(
    'لا يمكن تعديل الرقم بعد الحفظ إلا برابط تأكيد يصل إلى بريدك.',
    "The number can't be edited after saving, only changed through a confirmation link sent to your email.",
  );
  return {
    title: t('تأكيد بيانات الاستلام', 'Confirm payout details'),
    message: `${details.filter(Boolean).join('\n')}\n\n${warning}`,
    no: t('تعديل', 'Edit'),
    yes: t('حفظ', 'Save'),
  };
}
