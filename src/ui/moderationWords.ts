import { errorAnswer } from '@/core/api/errorBody';
import { dateFormat } from '@/core/dates';
import type { PendingEdit, ReviewHistoryEntry, Service } from '@/core/records/services';
import { isAr, numberFormat } from '@/core/words';
import type { Palette } from '@/ui/palettes';

/** How a seller is told where their own service stands, and what to do next. */

/** From this round on a reviewer's request is the last one. */
export const FINAL_EDIT_ROUND = 3;

const pick = (ar: boolean, arabic: string, english: string) => (ar ? arabic : english);

// ---- Status ----

export type ReviewTone = 'info' | 'action' | 'amber' | 'success' | 'danger' | 'gray';

export type ReviewActionKind = 'finish' | 'make_edits' | 'edit' | 'create_new' | 'resubmit_overdue';

export type ReviewStatusView = {
  key: string;
  label: string;
  tone: ReviewTone;
  hint: string | null;
  action: { kind: ReviewActionKind; label: string } | null;
};

type Words = readonly [arabic: string, english: string];

type StatusRow = {
  label: Words;
  tone: ReviewTone;
  hint?: Words;
  action?: readonly [kind: ReviewActionKind, label: Words];
};

const CREATE_NEW: Words = ['إنشاء خدمة جديدة', 'Create a new service'];
const REJECTED_FINAL: Words = [
  'لا يمكن تعديلها. أنشئ خدمة جديدة تراعي سبب الرفض.',
  "It can't be edited. Create a new service that follows the reason.",
];
const LIVE_EDIT_HINT: Words = [
  'نراجع تعديلك. الخدمة مخفية عن المشترين حتى الموافقة.',
  "We're reviewing your edit. The service is hidden from buyers until it's approved.",
];

const STATUS_ROWS: Record<string, StatusRow> = {
  draft: {
    label: ['مسودة: لم تُرسل للمراجعة بعد', 'Draft: not sent for review yet'],
    tone: 'gray',
    hint: [
      'لا يراها المشترون. أكملها ثم أرسلها للمراجعة.',
      "Buyers can't see it. Finish it, then send it for review.",
    ],
    action: ['finish', ['إرسال للمراجعة', 'Send for review']],
  },
  pending_review: {
    label: ['قيد المراجعة', 'In review'],
    tone: 'info',
    hint: [
      'فريقنا يراجعها، عادةً خلال يوم، وقد تصل إلى يومين وقت الزحام. لا يراها المشترون بعد.',
      "Our team is reviewing it, usually within a day and up to two days when busy. Buyers can't see it yet.",
    ],
  },
  needs_revision: {
    label: ['مطلوب منك: تعديلات', 'Action needed: edits'],
    tone: 'action',
    action: ['make_edits', ['نفّذ التعديلات', 'Make the edits']],
  },
  active: {
    label: ['منشورة', 'Live'],
    tone: 'success',
    action: ['edit', ['تعديل', 'Edit']],
  },
  paused: {
    label: ['موقوفة مؤقتاً', 'Paused'],
    tone: 'gray',
    hint: ['لا يراها المشترون حتى تستأنفها.', 'Hidden from buyers until you resume it.'],
    action: ['edit', ['تعديل', 'Edit']],
  },
  rejected: {
    label: ['مرفوضة نهائياً', 'Rejected (final)'],
    tone: 'danger',
    hint: REJECTED_FINAL,
    action: ['create_new', CREATE_NEW],
  },
  archived_overdue: {
    label: ['مؤرشفة: انتهت مهلة التعديل', 'Archived: edits overdue'],
    tone: 'amber',
    action: ['resubmit_overdue', ['نفّذ التعديلات وأعد الإرسال', 'Make the edits & resubmit']],
  },
  archived: { label: ['مؤرشفة', 'Archived'], tone: 'gray' },
};

export function reviewStatusKey(service: Pick<Service, 'status' | 'revision_archived_at'>): string {
  return service.status === 'archived' && service.revision_archived_at
    ? 'archived_overdue'
    : service.status;
}

/** The seller edited a published service, and that sent it back into review. */
export function isLiveEditReview(service: Pick<Service, 'status' | 'review_history'>): boolean {
  const lastOwn = service.review_history?.findLast(({ event }) => event !== 'category_moved');
  return service.status === 'pending_review' && lastOwn?.event === 'live_edit';
}

export function reviewStatusView(service: Service, ar: boolean = isAr): ReviewStatusView {
  const key = reviewStatusKey(service);
  const row = STATUS_ROWS[key];
  if (!row) return { key, label: key ?? '', tone: 'gray', hint: null, action: null };
  const hint = isLiveEditReview(service) ? LIVE_EDIT_HINT : row.hint;
  return {
    key,
    label: pick(ar, ...row.label),
    tone: row.tone,
    hint: hint ? pick(ar, ...hint) : null,
    action: row.action ? { kind: row.action[0], label: pick(ar, ...row.action[1]) } : null,
  };
}

export type ToneColors = { foreground: string; background: string; border: string };

export function toneColors(colors: Palette, tone: string): ToneColors {
  const { brand, warning, neutral } = colors;
  switch (tone) {
    case 'info':
      return { foreground: brand[700], background: brand[50], border: brand[200] };
    case 'action':
      // What the seller must answer stands out from an archived service.
      return { foreground: warning[700], background: warning[100], border: warning[600] };
    case 'amber':
      return { foreground: warning[700], background: warning[50], border: warning[200] };
    case 'success':
    case 'danger': {
      const ramp = colors[tone];
      return { foreground: ramp[700], background: ramp[50], border: ramp[200] };
    }
    default:
      return { foreground: neutral[700], background: neutral[100], border: neutral[300] };
  }
}

// ---- An edit that waits while the published version stays live ----

export function activePendingEdit(
  service: Pick<Service, 'status' | 'pending_edit'>,
): PendingEdit | null {
  const published = service.status === 'active' || service.status === 'paused';
  return (published && service.pending_edit) || null;
}

export function hasPendingEditNeedingChanges(
  service: Pick<Service, 'status' | 'pending_edit'>,
): boolean {
  return activePendingEdit(service)?.state === 'needs_edits';
}

/** A save between the two has sent an edit for review. */
export function pendingEditJustSent(
  before: PendingEdit | null | undefined,
  after: PendingEdit | null | undefined,
): boolean {
  return after?.state === 'in_review' && before?.state !== 'in_review';
}

export function pendingEditBadge(
  state: string,
  ar: boolean = isAr,
): { label: string; tone: ReviewTone } {
  return state === 'needs_edits'
    ? { label: pick(ar, 'تعديلك يحتاج تغييرات', 'Edit needs changes'), tone: 'action' }
    : { label: pick(ar, 'تعديل قيد المراجعة', 'Edit in review'), tone: 'info' };
}

// ---- Requests of the reviewer ----

/** Such services come first in the seller's list. */
export function needsSellerAction(
  service: Pick<Service, 'status' | 'revision_archived_at' | 'pending_edit'>,
): boolean {
  const key = reviewStatusKey(service);
  return (
    key === 'needs_revision' || key === 'archived_overdue' || hasPendingEditNeedingChanges(service)
  );
}

/** Without the current request, which is shown in its own place; newest first. */
export function earlierRequests(service: Service): { at: string; note: string }[] {
  const requests = (service.review_history ?? []).flatMap(({ event, at, note }) =>
    (event === 'edits_requested' || event === 'reopened') && note ? [{ at, note }] : [],
  );
  if (needsSellerAction(service)) requests.pop();
  return requests.reverse();
}

export function lastCategoryMoveAt(
  history: readonly ReviewHistoryEntry[] | null | undefined,
): string | null {
  return history?.findLast(({ event }) => event === 'category_moved')?.at ?? null;
}

/** Null for a first request, which needs no number. */
export function roundLabel(round: number | null | undefined, ar: boolean = isAr): string | null {
  if (round == null || round < 2) return null;
  if (round >= FINAL_EDIT_ROUND) return pick(ar, 'آخر طلب تعديل', 'Final edit request');
  return pick(ar, `طلب التعديل رقم ${numberFormat(true).format(round)}`, `Edit request ${round}`);
}

export function finalRequestWarning(
  round: number | null | undefined,
  ar: boolean = isAr,
): string | null {
  if (round == null || round < FINAL_EDIT_ROUND) return null;
  return pick(
    ar,
    'هذا آخر طلب تعديل: إن بقيت المشكلة نفسها بعد إعادة الإرسال فستُرفض الخدمة نهائياً.',
    'This is the final edit request: if the same problem is still there when you resubmit, the service will be rejected for good.',
  );
}

export function reviewErrorCode(failure: unknown): string | null {
  const code: unknown = errorAnswer(failure)?.body?.code;
  return typeof code === 'string' ? code : null;
}

// ---- Dates ----

export const shortDate = dateFormat({ day: 'numeric', month: 'long' }, 'en-GB');
const dateWithYear = dateFormat({ day: 'numeric', month: 'long', year: 'numeric' }, 'en-GB');

type DeadlineOptions = {
  now: number;
  ar?: boolean;
  /** For the pending edit of a live service. */
  withWithdrawTail?: boolean;
  /** For a service that waits for its edits. */
  withArchiveTail?: boolean;
};

export function deadlineSentence(
  dueAt: string | null | undefined,
  { now, ar = isAr, withWithdrawTail, withArchiveTail }: DeadlineOptions,
): string | null {
  const isThisYear = new Date(dueAt ?? '').getFullYear() === new Date(now).getFullYear();
  const date = (isThisYear ? shortDate : dateWithYear)(dueAt, ar);
  if (!date) return null;
  const sentence = pick(ar, `المهلة حتى ${date}`, `Due by ${date}`);
  if (withWithdrawTail) {
    return (
      sentence +
      pick(ar, '، بعدها تُسحب التعديلات المقترحة', ', then the proposed changes are withdrawn')
    );
  }
  if (withArchiveTail) {
    return sentence + pick(ar, '، بعدها تُؤرشف مؤقتاً', ", then it's archived for now");
  }
  return sentence;
}

// ---- Fixed texts ----

const text =
  (...words: Words) =>
  (ar: boolean = isAr) =>
    pick(ar, ...words);

export const rejectedFinalSentence = text(...REJECTED_FINAL);
export const createNewLabel = text(...CREATE_NEW);
export const saveAndResubmitLabel = text('حفظ وإرسال للمراجعة', 'Save and send for review');
export const pendingEditLiveNotice = text(
  'تُراجَع تعديلات العنوان والوصف والفئة والباقات وأسئلة المشتري والصور الجديدة قبل أن يراها المشترون. تبقى خدمتك منشورة خلال المراجعة.',
  'Changes to the title, description, category, packages, buyer questions or new images are reviewed before buyers see them. Your service stays live during the review.',
);
export const pendingEditInReviewBanner = text(
  'تعديلاتك قيد المراجعة. يرى المشترون النسخة الحالية حتى الموافقة.',
  "Your changes are in review. Buyers see the current version until they're approved.",
);
export const pendingEditNeedsChangesBanner = text(
  'طلب المراجع تغييرات على تعديلاتك. خدمتك ما زالت منشورة.',
  'The reviewer asked for changes to your edits. Your service is still live.',
);
export const pendingEditOwnerBanner = text(
  'لديك تعديلات قيد المراجعة. هذه النسخة التي يراها المشترون الآن.',
  'You have changes in review. This is the version buyers see now.',
);
export const pendingEditOwnerNeedsChanges = text(
  'طلب المراجع تغييرات',
  'The reviewer asked for changes',
);
export const pendingEditActionLabel = text('نفّذ التغييرات', 'Make the changes');
export const pendingEditSentMessage = text(
  'أُرسلت تعديلاتك للمراجعة. يرى المشترون النسخة الحالية حتى الموافقة.',
  "Your changes were sent for review. Buyers see the current version until they're approved.",
);
export const pendingEditImageMessage = text(
  'ستظهر صورتك الجديدة للمشترين بعد المراجعة.',
  'Your new image will appear to buyers after review.',
);
/** The last sentence says that buyers go on seeing the listing: not true of a paused one. */
export const withoutLastSentence = (words: string): string =>
  words.slice(0, words.lastIndexOf('. ') + 1);
export const discardPendingEditLabel = text('تجاهل التعديلات', 'Discard changes');
export const discardPendingEditConfirm = text(
  'ستعود خدمتك إلى نسختها المنشورة الحالية. متابعة؟',
  'Your service goes back to its current live version. Continue?',
);
