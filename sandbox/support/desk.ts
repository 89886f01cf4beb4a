/** What lies on the staff's desk beside the tickets: ready-made replies, and what waits on the web site. */
import type { FastifyInstance } from 'fastify';
import type { SupportMacro, SupportTabCounts } from '@/core/records/support';
import { disputes, jobs, services } from '../marketplace';
import { movements } from '../money/ledger';
import type { World } from '../world';
import { guestTickets } from './asking';
import { mustBeStaff } from './ticketAccess';

/** Words in braces are filled in by the app, or by whoever sends them. */
const REPLIES: readonly SupportMacro[] = [
  {
    id: 'receipt',
    key: 'receipt',
    label_ar: 'أين الإيصال',
    label_en: 'Where the receipt is',
    body_ar: 'مرحباً {name}، تجد الإيصال في حسابك ضمن «المدفوعات». {admin_name}، فريق نوفيل',
    body_en: 'Hello {name}, your receipt is in your profile under Payments. {admin_name}, Nuvel',
  },
  {
    id: 'refund',
    key: 'refund',
    label_ar: 'استرداد المبلغ',
    label_en: 'Refund',
    body_ar:
      'مرحباً {name}، يُعاد مبلغ {amount} إلى وسيلة الدفع نفسها. يبدأ الاسترداد خلال يومي عمل، وقد يستغرق ظهوره في البطاقة حتى ١٤ يوم عمل.',
    body_en:
      'Hello {name}, {amount} goes back to the same payment method. The refund starts within 2 business days; on a card it can take up to 14 business days to show.',
  },
  {
    id: 'order-checked',
    key: 'order_checked',
    label_ar: 'نراجع الطلب',
    label_en: 'We are looking at the order',
    body_ar: 'مرحباً {name}، نراجع الآن الطلب {order_id} مع الطرف الآخر، ونكتب لك اليوم بالنتيجة.',
    body_en:
      'Hello {name}, we are looking at order {order_id} with the other side, and write to you today.',
  },
  {
    id: 'more-details',
    label_ar: 'نحتاج إلى تفاصيل',
    label_en: 'We need more details',
    body_ar: 'شكراً لرسالتك {name}. أرسل لنا صورة للشاشة التي يظهر فيها الخطأ، ومتى حدث ذلك.',
    body_en:
      'Thank you for writing, {name}. Please send a picture of the screen with the error, and when it happened.',
  },
];

export function register(app: FastifyInstance, world: World): void {
  app.get('/admin/support/macros', (request) => {
    // Called for its refusal alone: it throws for anybody who is not staff, and the account it
    // returns is not needed.
    mustBeStaff(request);
    // The same list goes to all staff, with the braces still in the texts; nothing of the world is
    // read for it.
    return REPLIES;
  });

  // Counted afresh from the tables at each request, so no running number has to be kept in step
  // when a dispute, job or payout changes its status.
  app.get('/admin/tab-counts', (request): SupportTabCounts => {
    mustBeStaff(request);
    // Takes a table by its name and counts its rows without looking at a status: a row counts for
    // as long as it lies in the table.
    const size = (table: string) => world.table(table).all().length;
    // Type and status must both fit, so a movement falls into at most one of the three numbers
    // that use it. With two payouts 'pending' and one 'processing', approvals_pending is 2 and
    // payouts_processing is 1; a payout moves from one to the other as its status changes.
    const underWay = (type: string, status: string) =>
      movements(world).filter((one) => one.transaction_type === type && one.status === status)
        .length;
    // Asks for nothing but a status, which lets jobs and services share it.
    const inReview = ({ status }: { status: string }) => status === 'pending_review';
    // Disputes count in two statuses, 'open' and 'under_review', so one that is taken into review
    // stays in its number. Guest requests count by the row, and a repeat that was not stored adds
    // nothing.
    return {
      disputes_open: disputes(world).filter(({ status }) =>
        ['open', 'under_review'].includes(status),
      ).length,
      reports_pending: size('reports') + size('conversation_reports'),
      violations_unreviewed: size('contact_warnings'),
      jobs_pending_review: jobs(world).filter(inReview).length,
      jobs_flagged: 0,
      guest_support_open: guestTickets(world).all().length,
      services_pending: services(world).filter(inReview).length,
      refunds_processing: underWay('escrow_refund', 'processing'),
      payouts_processing: underWay('payout', 'processing'),
      approvals_pending: underWay('payout', 'pending'),
    };
  });
}
