import { t } from '@/core/words';

const cancel = t('إلغاء', 'Cancel');
const back = t('رجوع', 'Back');

export const startQuestion = {
  title: t('بدء العمل على المرحلة؟', 'Start this milestone?'),
  message: t('سيُعلَم المشتري بأنك بدأت التنفيذ.', 'The buyer will be told you have started.'),
  no: cancel,
  yes: t('بدء', 'Start'),
};

export const nothingToSplitQuestion = {
  title: t('قيمة العقد موزّعة كلها', 'The whole contract value is assigned'),
  message: t(
    'مراحل العقد مدفوعة أو بدأ العمل عليها، فلا يبقى ما تُقتطع منه مرحلة جديدة. يمكنك إضافة مرحلة مدفوعة تزيد قيمة العقد.',
    'Its milestones are paid or under way, so a new one has nothing to be taken from. You can add a paid milestone that raises the contract total.',
  ),
  no: back,
  yes: t('مرحلة مدفوعة إضافية', 'Extra paid milestone'),
};

export const deleteQuestion = {
  title: t('حذف المرحلة؟', 'Delete this milestone?'),
  message: t(
    'لا يمكن التراجع. لم يُدفع لهذه المرحلة أي مبلغ.',
    'This cannot be undone. Nothing has been paid for it.',
  ),
  no: cancel,
  yes: t('حذف', 'Delete'),
  danger: true,
};

export const cancelAttemptQuestion = {
  title: t('إلغاء محاولة الدفع المعلّقة؟', 'Cancel the payment attempt?'),
  message: t(
    'توجد محاولة دفع لم تكتمل. إلغاؤها يتيح لك تمويل المرحلة من جديد.',
    'A previous payment attempt did not complete. Cancelling it lets you fund the milestone again.',
  ),
  no: back,
  yes: t('إلغاء المحاولة', 'Cancel attempt'),
};

export const lateCancelQuestion = {
  title: t('إلغاء العقد واسترداد المبلغ؟', 'Cancel the contract and get a refund?'),
  message: t(
    'لم يُسلَّم شيء من هذه المرحلة بعد ٧ أيام من موعدها. سيُلغى العقد وتُعاد إليك المبالغ المحجوزة. المراحل المدفوعة سابقاً تبقى كما هي.',
    'Nothing was delivered on this milestone 7 days after its due date. The contract is cancelled and the held payments are returned to you. Milestones already paid stay paid.',
  ),
  no: back,
  yes: t('نعم، ألغِ واسترد', 'Yes, cancel and refund'),
  danger: true,
};

export const approveQuestion = (amount: string) => ({
  title: t('موافقة وتحرير المبلغ؟', 'Approve & release?'),
  message: t(
    `سيُحوَّل ${amount} من الضمان إلى البائع. لا يمكن التراجع.`,
    `${amount} will be released from escrow to the seller. This cannot be undone.`,
  ),
  no: cancel,
  yes: t('موافقة', 'Approve'),
});
