import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';

/** Before a seller withdraws a proposal, which they can do once. */
export const askToWithdraw = () =>
  isConfirmed({
    title: t('سحب عرض السعر؟', 'Withdraw your proposal?'),
    message: t(
      'لن تتمكن من التقديم على هذا المشروع مرة أخرى بعد السحب.',
      "You won't be able to apply to this project again once you withdraw.",
    ),
    no: t('رجوع', 'Back'),
    yes: t('نعم، اسحب العرض', 'Yes, withdraw'),
    danger: true,
  });
