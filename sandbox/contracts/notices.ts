/** What people read in their notifications when something happens to one of their contracts. */
import type { Notice } from '../notifications';

/**
 * Both title and message hold the Arabic text first and the English text second. Nothing in an
 * entry names the language, so the position alone tells them apart and a swapped pair would show
 * people the wrong one. The other fields of a Notice are left out here because they don't belong
 * to the fixed wording.
 */
type Told = Pick<Notice, 'type' | 'title' | 'message'>;

/**
 * The annotation checks the pair against the message type right here; a bare array literal would
 * be inferred as string[] and lose its fixed length. It fits an approval because payMilestone
 * releases the money in the same call that announces the news. The automatic approval has its own
 * message, which gives the ten days as the reason instead.
 */
const OUT_OF_YOUR_MONEY: Told['message'] = [
  'حُرِّر المبلغ لك بعد خصم عمولة المنصة.',
  'The money is yours, less the platform fee.',
];

/**
 * The key names the event and `type` the kind of notification, and several keys may share one
 * type: the six about scope and deleted milestones all use contract_scope_changed, so the type
 * alone can't tell them apart. `satisfies` checks every entry yet keeps the exact keys, from which
 * ContractNews is built; annotating with Record<string, Told> would turn that into plain string
 * and let a misspelt event compile. The periods, ten days and 48 hours, are part of the sentences,
 * so a changed period must be rewritten here in both languages.
 */
export const NOTICES = {
  milestone_funded: {
    type: 'milestone_funded',
    title: ['موّل المشتري مرحلة', 'A milestone is funded'],
    message: ['المبلغ محفوظ لدى نوفيل، ويمكنك البدء.', 'Nuvel holds the money: you can start.'],
  },
  milestone_paid: {
    type: 'payment_received',
    title: ['تم تأكيد الدفع', 'Payment confirmed'],
    message: [
      'المبلغ محفوظ لدى نوفيل حتى تعتمد العمل.',
      'Nuvel holds the money until you approve the work.',
    ],
  },
  milestone_started: {
    type: 'order_staff_update',
    title: ['بدأ البائع العمل على المرحلة', 'The seller started on the milestone'],
    message: ['ستصلك رسالة عند التسليم.', 'You will hear when it is delivered.'],
  },
  milestone_submitted: {
    type: 'milestone_submitted',
    title: ['سُلّمت مرحلة لمراجعتك', 'A milestone waits for your review'],
    message: [
      'اعتمد العمل أو اطلب تعديلاً خلال عشرة أيام.',
      'Approve it or ask for a revision within ten days.',
    ],
  },
  milestone_revision_requested: {
    type: 'milestone_revision',
    title: ['طلب المشتري تعديلاً على مرحلة', 'The buyer asked for a revision'],
    message: ['اقرأ الملاحظات وابدأ بالتعديل.', 'Read the feedback and start with the changes.'],
  },
  milestone_approved: {
    type: 'milestone_approved',
    title: ['اعتمد المشتري عملك', 'The buyer approved your work'],
    message: OUT_OF_YOUR_MONEY,
  },
  milestone_auto_approved: {
    type: 'milestone_approved',
    title: ['اعتُمدت المرحلة تلقائياً', 'The milestone was approved automatically'],
    message: [
      'مرّت عشرة أيام على التسليم دون رد.',
      'Ten days passed after the delivery without an answer.',
    ],
  },
  milestone_dispute_opened: {
    type: 'dispute_opened',
    title: ['فُتح نزاع على مرحلة', 'A dispute was opened on a milestone'],
    message: ['اكتب ردّك على النزاع خلال ٤٨ ساعة.', 'Tell your side within 48 hours.'],
  },
  milestone_dispute_resolved: {
    type: 'dispute_resolved',
    title: ['حُسم النزاع', 'The dispute is resolved'],
    message: ['اقرأ القرار في صفحة العقد.', 'Read the decision on the contract page.'],
  },
  contract_completed: {
    type: 'contract_completed',
    title: ['اكتمل العقد', 'The contract is complete'],
    message: [
      'دُفعت كل المراحل. قيّم الطرف الآخر.',
      'All milestones are paid. Review the other party.',
    ],
  },
  contract_cancelled: {
    type: 'order_staff_update',
    title: ['أُلغي العقد', 'The contract was cancelled'],
    message: [
      'تُعاد المبالغ المحجوزة إلى المشتري.',
      'The money that was held goes back to the buyer.',
    ],
  },
  scope_proposed: {
    type: 'contract_scope_changed',
    title: ['اقترح البائع عملاً إضافياً', 'The seller proposed extra work'],
    message: ['اقبله أو ارفضه في صفحة العقد.', 'Accept or decline it on the contract page.'],
  },
  scope_added: {
    type: 'contract_scope_changed',
    title: ['أضاف المشتري مرحلة', 'The buyer added a milestone'],
    message: ['تبدأ العمل عليها بعد تمويلها.', 'You start on it once it is funded.'],
  },
  milestone_deleted: {
    type: 'contract_scope_changed',
    title: ['حذف المشتري مرحلة لم تُدفع', 'The buyer deleted an unpaid milestone'],
    message: ['يبقى إجمالي العقد كما هو.', 'The contract total stays the same.'],
  },
  scope_accepted: {
    type: 'contract_scope_changed',
    title: ['قُبل عملك الإضافي', 'Your extra work was accepted'],
    message: ['تبدأ العمل عليه بعد تمويله.', 'You start on it once it is funded.'],
  },
  scope_declined: {
    type: 'contract_scope_changed',
    title: ['رُفض العمل الإضافي', 'Your extra work was declined'],
    message: ['يستمر العقد كما كان.', 'The contract goes on as before.'],
  },
  scope_withdrawn: {
    type: 'contract_scope_changed',
    title: ['سحب البائع عرض العمل الإضافي', 'The seller withdrew the extra work'],
    message: ['يستمر العقد كما كان.', 'The contract goes on as before.'],
  },
} satisfies Record<string, Told>;

/** Nearly all of them are also events of the contract's chat. */
export type ContractNews = keyof typeof NOTICES;
