/** What people read in their notifications when something happens to one of their orders. */
import type { Notice } from '../notifications';

type Told = Pick<Notice, 'type' | 'title' | 'message'>;

export const NOTICES = {
  requirements_submitted: {
    type: 'order_requirements_submitted',
    title: ['وصلت متطلبات الطلب', 'The requirements are in'],
    message: ['أجاب المشتري عن أسئلتك، ويمكنك البدء الآن.', 'The buyer answered: you can start.'],
  },
  order_delivered: {
    type: 'order_delivered',
    title: ['سلّم البائع طلبك', 'Your order was delivered'],
    message: [
      'راجع التسليم واقبله أو اطلب تعديلاً.',
      'Look at the work, then accept it or ask for a revision.',
    ],
  },
  revision_requested: {
    type: 'order_revision_requested',
    title: ['طلب المشتري تعديلاً', 'The buyer asked for a revision'],
    message: ['اقرأ الملاحظة وابدأ بالتعديل.', 'Read the note and start with the changes.'],
  },
  order_completed: {
    type: 'order_completed',
    title: ['قبل المشتري التسليم', 'The buyer accepted the delivery'],
    message: ['اكتمل الطلب وحُرِّر المبلغ لك.', 'The order is complete and the money is yours.'],
  },
  order_auto_completed: {
    type: 'order_auto_completed',
    title: ['اكتمل الطلب تلقائياً', 'The order was completed automatically'],
    message: [
      'مرّت ثلاثة أيام على التسليم دون طلب تعديل.',
      'Three days passed after the delivery without a revision request.',
    ],
  },
  cancellation_requested: {
    type: 'order_cancellation_requested',
    title: ['طلب الطرف الآخر إلغاء الطلب', 'The other side asks to cancel'],
    message: ['اقرأ السبب ثم وافق أو ارفض.', 'Read the reason, then accept or decline.'],
  },
  cancellation_accepted: {
    type: 'order_cancellation_accepted',
    title: ['أُلغي الطلب باتفاقكما', 'The order is cancelled, as you both agreed'],
    message: ['يُعاد المبلغ إلى المشتري.', 'The money goes back to the buyer.'],
  },
  cancellation_declined: {
    type: 'order_cancellation_declined',
    title: ['رُفض طلب الإلغاء', 'The cancellation was declined'],
    message: ['الطلب مستمر كما كان.', 'The order goes on as before.'],
  },
  cancellation_withdrawn: {
    type: 'order_staff_update',
    title: ['سُحب طلب الإلغاء', 'The cancellation request was withdrawn'],
    message: ['الطلب مستمر كما كان.', 'The order goes on as before.'],
  },
  order_cancelled_by_buyer: {
    type: 'order_staff_update',
    title: ['ألغى المشتري الطلب', 'The buyer cancelled the order'],
    message: [
      'ألغاه قبل إرسال المتطلبات، فلا عمل عليك.',
      'It was before the requirements were sent, so there is nothing to do.',
    ],
  },
  order_cancelled_late: {
    type: 'order_staff_update',
    title: ['ألغى المشتري الطلب المتأخر', 'The buyer cancelled the late order'],
    message: ['مرّ يوم على موعد التسليم دون تسليم.', 'It was a day past its due date.'],
  },
  order_auto_cancelled: {
    type: 'order_staff_update',
    title: ['أُلغي الطلب تلقائياً', 'The order was cancelled automatically'],
    message: [
      'لم تصل المتطلبات خلال سبعة أيام، ويُعاد المبلغ إلى المشتري.',
      'No requirements came within seven days. The money goes back to the buyer.',
    ],
  },
  extension_requested: {
    type: 'order_staff_update',
    title: ['يطلب البائع وقتاً إضافياً', 'The seller asks for more time'],
    message: ['وافق على الموعد الجديد أو ارفضه.', 'Agree to the new date, or decline it.'],
  },
  extension_accepted: {
    type: 'order_staff_update',
    title: ['وافق المشتري على الوقت الإضافي', 'The buyer agreed to more time'],
    message: ['تغيّر موعد التسليم.', 'The due date has moved.'],
  },
  extension_declined: {
    type: 'order_staff_update',
    title: ['رُفض الوقت الإضافي', 'Extra time declined'],
    message: ['يبقى موعد التسليم كما هو.', 'The due date stays the same.'],
  },
  extension_expired: {
    type: 'order_staff_update',
    title: ['لم يصل رد على طلب الوقت الإضافي', 'No answer to the request for more time'],
    message: ['يبقى موعد التسليم كما هو.', 'The due date stays the same.'],
  },
  tip_sent: {
    type: 'payment_received',
    title: ['وصلتك إكرامية', 'You received a tip'],
    message: ['شكرك المشتري على عملك.', 'The buyer thanks you for your work.'],
  },
  dispute_opened: {
    type: 'dispute_opened',
    title: ['فُتح نزاع على طلبك', 'A dispute was opened on your order'],
    message: [
      'اكتب ردّك على النزاع خلال ٤٨ ساعة. المبلغ محفوظ حتى يُحسم النزاع.',
      'Tell your side within 48 hours. The money is held until it is decided.',
    ],
  },
  dispute_resolved: {
    type: 'dispute_resolved',
    title: ['حُسم النزاع', 'The dispute is resolved'],
    message: ['اقرأ القرار في صفحة الطلب.', 'Read the decision on the order page.'],
  },
} satisfies Record<string, Told>;

/** The events of an order's chat that are also worth a notice. */
export type OrderNews = keyof typeof NOTICES;
