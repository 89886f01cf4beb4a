import type { Job } from '@/core/records/projects';
import { AR_UNITS, formatCount, numberFormat } from '@/core/words';

/** What a buyer will receive, when, and what for: as typed. */
export type ProjectDetailsForm = {
  deliverable_quantity: string;
  deliverable_unit: string;
  /** Which of the next two counts; the other one keeps its text. */
  delivery_mode: 'days' | 'date';
  deadline: string;
  delivery_days: string;
  purpose: string;
};

export const EMPTY_PROJECT_DETAILS: ProjectDetailsForm = {
  deliverable_quantity: '',
  deliverable_unit: '',
  delivery_mode: 'days',
  deadline: '',
  delivery_days: '',
  purpose: '',
};

const DELIVERABLE_QUANTITY_MAX = 10_000;
const DELIVERABLE_UNIT_MIN = 2;
export const DELIVERABLE_UNIT_MAX = 60;
const DELIVERY_DAYS_MAX = 365;
const PURPOSE_MIN = 10;
export const PURPOSE_MAX = 300;

/** Of "2027-03-01T12:00:00Z". */
const DATE_LENGTH = 10;

type JobDetails = Partial<
  Pick<Job, 'deliverable_quantity' | 'deliverable_unit' | 'delivery_days' | 'deadline' | 'purpose'>
>;

export function projectDetailsFromJob(job: JobDetails): ProjectDetailsForm {
  return {
    deliverable_quantity: String(job.deliverable_quantity ?? ''),
    deliverable_unit: job.deliverable_unit ?? '',
    delivery_mode: job.delivery_days == null && job.deadline ? 'date' : 'days',
    deadline: job.deadline?.slice(0, DATE_LENGTH) ?? '',
    delivery_days: String(job.delivery_days ?? ''),
    purpose: job.purpose ?? '',
  };
}

export function projectDetailsEmpty({ delivery_mode: _, ...texts }: ProjectDetailsForm): boolean {
  return Object.values(texts).every((text) => text.trim() === '');
}

type DetailsProblems = Partial<Record<keyof ProjectDetailsForm, string>>;

/** What is wrong with each field; one that passes has no entry. `today` is a date as the form writes it. */
export function validateProjectDetails(
  form: ProjectDetailsForm,
  ar: boolean,
  today: string,
): DetailsProblems {
  const say = (arabic: string, english: string) => (ar ? arabic : english);
  const count = numberFormat(ar).format;
  const problems: DetailsProblems = {};

  if (!isCount(form.deliverable_quantity, DELIVERABLE_QUANTITY_MAX)) {
    const most = count(DELIVERABLE_QUANTITY_MAX);
    problems.deliverable_quantity = say(
      `اكتب كم تريد أن تستلم: رقم من ١ إلى ${most}.`,
      `Say how many you want to receive: a number from 1 to ${most}.`,
    );
  }
  const unit = form.deliverable_unit.trim().length;
  if (unit < DELIVERABLE_UNIT_MIN || unit > DELIVERABLE_UNIT_MAX) {
    problems.deliverable_unit = say(
      'اكتب نوع ما تريد استلامه، مثل «شعار» أو «صفحة» أو «فيديو».',
      'Say what you want to receive, for example “logo”, “page” or “video”.',
    );
  }
  if (form.delivery_mode === 'date') {
    if (!/^\d{4}-\d{2}-\d{2}$/.test(form.deadline)) {
      problems.deadline = say(
        'اختر موعد التسليم، أو حدّد عدد الأيام.',
        'Pick a deadline, or set a number of days.',
      );
    } else if (form.deadline < today) {
      problems.deadline = say(
        'موعد التسليم يجب أن يكون اليوم أو بعده.',
        'The deadline must be today or later.',
      );
    }
  } else if (!isCount(form.delivery_days, DELIVERY_DAYS_MAX)) {
    problems.delivery_days = say(
      `اكتب خلال كم يوماً تريد استلام العمل: من ١ إلى ${count(DELIVERY_DAYS_MAX)} يوماً.`,
      `Say within how many days you need it: 1 to ${DELIVERY_DAYS_MAX} days.`,
    );
  }
  const purpose = form.purpose.trim().length;
  if (purpose < PURPOSE_MIN) {
    problems.purpose = say(
      `اكتب لأي غرض تحتاج هذا العمل (${count(PURPOSE_MIN)} أحرف على الأقل).`,
      `Say what the work is for (at least ${PURPOSE_MIN} characters).`,
    );
  } else if (purpose > PURPOSE_MAX) {
    problems.purpose = say(
      `الغرض طويل: ${count(PURPOSE_MAX)} حرف كحد أقصى.`,
      `The purpose is too long: ${PURPOSE_MAX} characters at most.`,
    );
  }
  return problems;
}

function isCount(typed: string, max: number): boolean {
  const count = Number(typed.trim());
  return /^\d+$/.test(typed.trim()) && count >= 1 && count <= max;
}

/** As the server takes them, of a form that passed its check. */
export function projectDetailsPayload(form: ProjectDetailsForm) {
  return {
    deliverable_quantity: Number(form.deliverable_quantity.trim()),
    deliverable_unit: form.deliverable_unit.trim(),
    purpose: form.purpose.trim(),
    ...(form.delivery_mode === 'date'
      ? { deadline: deadlineIsoFor(form.deadline) }
      : { delivery_days: Number(form.delivery_days.trim()) }),
  };
}

/** Noon, so that it is the same day wherever it is read. */
function deadlineIsoFor(date: string): string | undefined {
  return date ? `${date}T12:00:00Z` : undefined;
}

/** "3 × logos". */
export function deliverableLine(
  quantity: number | null | undefined,
  unit: string | null | undefined,
): string | null {
  return quantity == null || !unit ? null : `${formatCount(quantity)} × ${unit}`;
}

export function deliveryDaysLabel(days: number, ar: boolean): string {
  if (!ar) return `Within ${days} ${days === 1 ? 'day' : 'days'}`;
  if (days === 1) return 'خلال يوم واحد';
  const [, dual, plural] = AR_UNITS.day;
  if (days === 2) return `خلال ${dual}`;
  return `خلال ${numberFormat(true).format(days)} ${days <= 10 ? plural : 'يوماً'}`;
}
