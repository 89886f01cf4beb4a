/** What people read in their notifications when something happens to a project or a proposal. */
import type { JobRow } from '../marketplace';
import { type Notice, notify } from '../notifications';
import type { World } from '../world';

type Told = Pick<Notice, 'type' | 'title' | 'message'> & {
  /** The project, its proposals, or the seller's own proposals. */
  leadsTo: 'job' | 'job_proposals' | 'job_still_hiring' | 'proposal';
};

const NOTICES = {
  held: {
    leadsTo: 'job',
    type: 'job_held_for_review',
    title: ['مشروعك قيد المراجعة', 'Your project is under review'],
    message: ['نراجعه عادةً خلال يوم عمل.', 'It usually takes one business day.'],
  },
  approved: {
    leadsTo: 'job',
    type: 'job_review_approved',
    title: ['نُشر مشروعك', 'Your project is live'],
    message: ['يراه البائعون الآن.', 'Sellers can see it now.'],
  },
  edits_requested: {
    leadsTo: 'job',
    type: 'job_review_rejected',
    title: ['مشروعك يحتاج إلى تعديل', 'Your project needs a change'],
    message: ['اقرأ الملاحظة وعدّله ليُنشر.', 'Read the note and edit it, so that it can go live.'],
  },
  invited: {
    leadsTo: 'job',
    type: 'job_match_found',
    title: ['دعاك مشترٍ إلى مشروعه', 'A buyer invites you to a project'],
    message: ['اقرأه وقدّم عرض سعرك.', 'Read it and send your proposal.'],
  },
  clarified: {
    leadsTo: 'job',
    type: 'system_alert',
    title: ['أضاف المشتري توضيحاً', 'The buyer added a clarification'],
    message: ['اقرأه، فقد يغيّر عرضك.', 'Read it: it may change what you offer.'],
  },
  proposal_received: {
    leadsTo: 'job_proposals',
    type: 'proposal_received',
    title: ['وصلك عرض سعر', 'You received a proposal'],
    message: ['اقرأه وأجب البائع.', 'Read it and answer the seller.'],
  },
  proposal_changed: {
    leadsTo: 'job_proposals',
    type: 'proposal_received',
    title: ['عدّل بائع عرضه', 'A seller changed a proposal'],
    message: ['راجع العرض الجديد.', 'Look at the new offer.'],
  },
  still_hiring: {
    leadsTo: 'job_still_hiring',
    type: 'system_alert',
    title: ['هل ما زلت تبحث عن بائع؟', 'Still hiring?'],
    message: [
      'يُغلق المشروع بعد أسبوع إن لم تُبقِه مفتوحاً.',
      'The project closes in a week unless you keep it open.',
    ],
  },
  closed_by_itself: {
    leadsTo: 'job',
    type: 'system_alert',
    title: ['أُغلق مشروعك', 'Your project was closed'],
    message: ['لم يصلنا رد منك منذ ثلاثة أسابيع.', 'We had not heard from you for three weeks.'],
  },
  shortlisted: {
    leadsTo: 'proposal',
    type: 'proposal_shortlisted',
    title: ['رشّح المشتري عرضك', 'Your proposal is shortlisted'],
    message: ['قد يراسلك المشتري قريباً.', 'The buyer may write to you soon.'],
  },
  rejected: {
    leadsTo: 'proposal',
    type: 'proposal_rejected',
    title: ['رُفض عرض سعرك', 'Your proposal was declined'],
    message: ['لم يختر المشتري عرضك هذه المرة.', 'The buyer did not choose it this time.'],
  },
  update_requested: {
    leadsTo: 'proposal',
    type: 'proposal_shortlisted',
    title: ['يطلب المشتري عرضاً محدّثاً', 'The buyer asks for an updated offer'],
    message: ['عدّل السعر أو المدة أو التفاصيل.', 'Change the price, the time or the details.'],
  },
  project_closed: {
    leadsTo: 'proposal',
    type: 'proposal_rejected',
    title: ['أُغلق المشروع', 'The project was closed'],
    message: ['لم يعد يستقبل عروضاً جديدة.', 'It takes no new proposals.'],
  },
} satisfies Record<string, Told>;

/** A row in the list, a live frame and a push, with the project's title before the words. */
export function tellAbout(
  world: World,
  job: JobRow,
  news: keyof typeof NOTICES,
  to: readonly string[],
): void {
  const { leadsTo, type, title, message }: Told = NOTICES[news];
  for (const personId of to)
    notify(world, personId, {
      type,
      title,
      message: [`${job.title}: ${message[0]}`, `${job.title}: ${message[1]}`],
      link_type: leadsTo,
      link_id: job.id,
    });
}
