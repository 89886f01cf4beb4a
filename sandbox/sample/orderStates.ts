/** One order for each state that there is, all between the sample buyer and the sample seller. */
import type { SampleOrder } from './orderStories';

const BUYER = 'sara_jubouri';
const SHOP = 'online-store-full-setup';
const SITE = 'company-website-arabic-english';
const SEARCH = 'seo-audit-arabic-site';
/** These two ask the buyer nothing, so the work starts with the payment. */
const SPEED = 'speed-up-your-website';
const PAYMENTS = 'payment-gateway-connection';

const ANSWERS = ['متجر «بيت الريحان»، نحو ٣٥ منتجاً.', 'الألوان والشعار كما في الموقع الحالي.'];
const DONE = 'العمل جاهز. جرّبه على الهاتف أولاً، ثم أخبرني إن احتجت إلى تغيير.';
const COMPLAINT =
  'نصف الصفحات التي اتفقنا عليها غير موجود، وصفحة الدفع لا تفتح على الهاتف، وكتبت ذلك مرتين في المحادثة.';

const unpaid = (name: string, service: string, change: SampleOrder['change']): SampleOrder => ({
  name,
  buyer: BUYER,
  service,
  status: 'pending',
  days: 0.01,
  unpaid: true,
  change,
});

const order = (
  name: string,
  service: string,
  status: SampleOrder['status'],
  days: number,
  more: Partial<SampleOrder> = {},
): SampleOrder => ({
  name,
  buyer: BUYER,
  service,
  status,
  days,
  ...([SPEED, PAYMENTS].includes(service) ? {} : { answers: ANSWERS }),
  ...more,
});

const cancelled = (
  name: string,
  days: number,
  cancellation_reason: string | null,
  more: Partial<SampleOrder> = {},
) => order(name, SITE, 'cancelled', days, { change: { cancellation_reason }, ...more });

export const ORDER_STATES: readonly SampleOrder[] = [
  unpaid('unpaid', PAYMENTS, { payment_provider: 'zain_cash', pay_by: null }),
  unpaid('unpaid, saved for later', SPEED, {}),
  unpaid('unpaid, too late to pay', SEARCH, { can_pay: false, pay_by: null, held_until: null }),

  order('without questions', SPEED, 'in_progress', 0.5, {
    dueIn: 2.5,
    change: { brief_open: true },
  }),
  order('with extras', SHOP, 'in_progress', 3, { dueIn: 9, extras: [0, 1] }),
  order('overdue', SITE, 'in_progress', 9, { dueIn: -2 }),
  order('more time asked for', SITE, 'in_progress', 5, { dueIn: 1, moreDays: 3 }),
  order('buyer asks to cancel', SHOP, 'in_progress', 6, {
    dueIn: 5,
    change: {
      cancellation_requested_by: 'client',
      cancellation_request_reason: 'أجّلنا افتتاح المتجر إلى السنة القادمة.',
    },
  }),
  order('seller asks to cancel', SEARCH, 'in_progress', 4, {
    dueIn: 2,
    change: {
      cancellation_requested_by: 'freelancer',
      cancellation_request_reason: 'الموقع مبني بنظام لا أعمل عليه، وأعتذر منك.',
    },
  }),
  order('delivered twice', SITE, 'delivered', 8, {
    dueIn: 2,
    delivery: [DONE, 'كبّرت خط الأسعار وأضفت صفحة الأسئلة كما طلبت.'],
    change: { revisions_remaining: 1 },
  }),
  order('no revisions left', SEARCH, 'delivered', 4, {
    dueIn: 1,
    delivery: DONE,
    change: { revisions_remaining: 0 },
  }),
  order('under review', PAYMENTS, 'delivered', 14, { dueIn: -3, delivery: DONE, frozenFor: 2 }),

  order('dispute without an answer', SITE, 'disputed', 15, {
    dueIn: -3,
    delivery: DONE,
    dispute: { description: COMPLAINT },
  }),
  order('dispute with an answer', SHOP, 'disputed', 28, {
    dueIn: -4,
    delivery: DONE,
    dispute: {
      status: 'under_review',
      description: COMPLAINT,
      respondent_statement:
        'الصفحات كلها موجودة على الرابط الجديد الذي أرسلته يوم التسليم، وصفحة الدفع تنتظر موافقة شركة الدفع.',
    },
  }),

  order('not reviewed yet', SPEED, 'completed', 11, {
    delivery: DONE,
    change: { payment_provider: 'switch' },
  }),
  order('not tipped yet', SEARCH, 'completed', 24, { delivery: DONE, stars: [5, 5] }),
  order('tipped', SITE, 'completed', 45, {
    delivery: DONE,
    stars: [5, 5],
    change: { has_tipped: true },
  }),
  order('split after a dispute', SHOP, 'completed', 60, {
    delivery: DONE,
    dispute: {
      status: 'resolved_split',
      description: COMPLAINT,
      resolution: 'سُلّم معظم العمل، وبقيت صفحتان.',
      split_refund_amount: 100_000,
    },
  }),
  order('service deleted', SITE, 'completed', 200, {
    delivery: DONE,
    stars: [4, 5],
    change: { service_id: 'deleted' },
  }),

  cancelled('cancelled, buyer asked', 34, 'Mutually cancelled (requested by client): غيّرنا الخطة'),
  cancelled(
    'cancelled, seller asked',
    41,
    'Mutually cancelled (requested by freelancer): ظرف عائلي',
  ),
  cancelled('cancelled, bank', 52, 'Order cancelled: bank reversed the card payment', {
    delivery: DONE,
  }),
  cancelled(
    'cancelled before the answers',
    58,
    'Buyer self-cancel before requirements: no_longer_needed',
    {
      answers: undefined,
    },
  ),
  cancelled('cancelled, late', 66, 'Late delivery cancel: not delivered in time'),
  cancelled('cancelled, no answers', 73, 'Auto-cancel: no requirements within 7 days', {
    answers: undefined,
  }),
  cancelled('cancelled by support', 80, 'Cancelled & refunded by support: حساب البائع موقوف مؤقتاً'),
  cancelled(
    'cancelled after a dispute',
    88,
    'Dispute resolved: refund to buyer. لم يُسلَّم العمل المتفق عليه.',
    {
      delivery: DONE,
      dispute: {
        status: 'resolved_refund',
        description: COMPLAINT,
        resolution: 'لم يُسلَّم العمل المتفق عليه.',
      },
    },
  ),
  ...(
    [
      ['cancelled before paying', 'Cancelled by buyer before payment'],
      ['page expired', 'Payment was not completed before checkout expired'],
      ['card declined', 'Visa/Mastercard payment declined'],
    ] as const
  ).map(([name, reason], i) =>
    cancelled(name, 92 + i, reason, { answers: undefined, unpaid: true }),
  ),
  cancelled('cancelled, nobody knows why', 120, null),
];
