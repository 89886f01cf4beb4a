/** What sellers read in their notifications when the reviewers, or the clock, decide on a listing. */
import type { ServiceRow } from '../marketplace';
import { type Notice, notify } from '../notifications';
import type { World } from '../world';

/**
 * The part of a notice that is fixed for each outcome; tellSeller adds the link and fills in the
 * message.
 */
type Told = Pick<Notice, 'type' | 'title' | 'message'>;

/**
 * Each pair holds Arabic first and English second, and tellSeller relies on keeping that order.
 * Several outcomes share a type: a missed deadline and a request for edits differ in their texts
 * alone. `satisfies` checks the entries but keeps their exact keys, so a misspelled outcome does
 * not compile.
 */
const NOTICES = {
  approved: {
    type: 'service_approved',
    title: ['نُشرت خدمتك', 'Your service is live'],
    message: ['يراها المشترون الآن ويمكنهم طلبها.', 'Buyers can see it and order it now.'],
  },
  edit_approved: {
    type: 'service_approved',
    title: ['قُبلت تعديلاتك', 'Your changes are approved'],
    message: [
      'يرى المشترون النسخة الجديدة من خدمتك.',
      'Buyers see the new version of your service.',
    ],
  },
  edits_requested: {
    type: 'service_needs_revision',
    title: ['طلب المراجع تعديلات على خدمتك', 'The reviewer asks for changes'],
    message: [
      'اقرأ الملاحظة ونفّذها قبل انتهاء المهلة.',
      'Read the note and make the changes before the deadline.',
    ],
  },
  deadline_missed: {
    type: 'service_needs_revision',
    title: ['أُرشفت خدمتك مؤقتاً', 'Your service is archived for now'],
    message: [
      'انتهت مهلة التعديل. المحتوى محفوظ، ويمكنك تعديله وإرساله متى شئت.',
      'The time for the changes is over. Your content is saved: edit it and send it again any time.',
    ],
  },
  edit_withdrawn: {
    type: 'service_needs_revision',
    title: ['سُحبت تعديلاتك المقترحة', 'Your proposed changes were withdrawn'],
    message: [
      'انتهت المهلة قبل إرسال ما طلبه المراجع. تبقى النسخة المنشورة كما هي.',
      'The time for the changes is over. The published version stays as it is.',
    ],
  },
  rejected: {
    type: 'service_rejected',
    title: ['رُفضت خدمتك', 'Your service was rejected'],
    message: ['اقرأ السبب في صفحة الخدمة.', 'Read the reason on its page.'],
  },
  edit_rejected: {
    type: 'service_rejected',
    title: ['لم تُقبل تعديلاتك', 'Your changes were not accepted'],
    message: ['تبقى النسخة المنشورة كما هي.', 'The published version stays as it is.'],
  },
} satisfies Record<string, Told>;

/**
 * Takes the fixed texts of the outcome, puts the title of the listing in front and sends them to
 * its owner. The title is read from the row at the time of the call, so a change of the row before
 * or after it decides which title the seller reads.
 */
export function tellSeller(
  world: World,
  row: ServiceRow,
  news: keyof typeof NOTICES,
  reason = '',
): void {
  const told: Told = NOTICES[news];
  // An approval opens the public page, which is found by slug; the other outcomes open the editor,
  // which is found by id.
  const leadsTo =
    told.type === 'service_approved'
      ? { link_type: 'service_page', link_id: row.slug }
      : { link_type: 'service_edit', link_id: row.id };
  // A given reason replaces the standard text in both languages, so with the reason "no" both
  // messages read as the title followed by ": no". An empty reason falls back to the standard
  // text. The cast is needed because map returns a list of unknown length.
  const message = told.message.map((text) => `${row.title}: ${reason || text}`) as [string, string];
  // `message` comes after the spread, otherwise the standard text without title and reason would
  // win.
  notify(world, row.freelancer_id, { ...told, message, ...leadsTo });
}
