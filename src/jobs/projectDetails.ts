import type { Job } from '@/core/records/projects';
import { AR_UNITS, numberFormat } from '@/core/words';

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

/** What stands in the way, or null. `today` is a date as the form writes it. */
export function validateProjectDetails(
  form: ProjectDetailsForm,
  ar: boolean,
  today: string,
): string | null {
  const say = (arabic: string, english: string) => (ar ? arabic : english);
  const count = numberFormat(ar).format;

  if (!isCount(form.deliverable_quantity, DELIVERABLE_QUANTITY_MAX)) {
    return say(
      'اكتب كم تريد أن تستلم: رقم من ١ إلى 10,000.',
      'Say how many you want to receive: a number from 1 to 10,000.',
    );
  }
  const unit = form.deliverable_unit.trim().length;
  if (unit < DELIVERABLE_UNIT_MIN || unit > DELIVERABLE_UNIT_MAX) {
    return say(
      'اكتب نوع ما تريد استلامه، مثل «شعار» أو «صفحة» أو «فيديو».',
      'Say what you want to receive, for example “logo”, “page” or “video”.',
    );
  }
  if (form.delivery_mode === 'date') {
    if (!/^\d{4}-\d{2}-\d{2}$/.test(form.deadline)) {
      return say(
        'اختر موعد التسليم، أو حدّد عدد الأيام.',
        'Pick a deadline, or set a number of days.',
      );
    }
    if (form.deadline < today) {
      return say('موعد التسليم يجب أن يكون اليوم أو بعده.', 'The deadline must be today or later.');
    }
  } else if (!isCount(form.delivery_days, DELIVERY_DAYS_MAX)) {
    return say(
      `اكتب خلال كم يوماً تريد استلام العمل: من ١ إلى ${count(DELIVERY_DAYS_MAX)} يوماً.`,
      `Say within how many days you need it: 1 to ${DELIVERY_DAYS_MAX} days.`,
    );
  }
  const purpose = form.purpose.trim().length;
  if (purpose < PURPOSE_MIN) {
    return say(
      `اكتب لأي غرض تحتاج هذا العمل (${count(PURPOSE_MIN)} أحرف على الأقل).`,
      `Say what the work is for (at least ${PURPOSE_MIN} characters).`,
    );
  }
  if (purpose > PURPOSE_MAX) {
    return say(
      `الغرض طويل: ${count(PURPOSE_MAX)} حرف كحد أقصى.`,
      `The purpose is too long: ${PURPOSE_MAX} characters at most.`,
    );
  }
  return null;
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
  return quantity == null || !unit ? null : `${numberFormat(false).format(quantity)} × ${unit}`;
}

export function deliveryDaysLabel(days: number, ar: boolean): string {
  if (!ar) return `Within ${days} ${days === 1 ? 'day' : 'days'}`;
  if (days === 1) return 'خلال يوم واحد';
  const [, dual, plural] = AR_UNITS.day;
  if (days === 2) return `خلال ${dual}`;
  return `خلال ${numberFormat(true).format(days)} ${days <= 10 ? plural : 'يوماً'}`;
}
