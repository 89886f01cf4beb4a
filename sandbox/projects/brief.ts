/** What a project's text has to be like, and what is worth telling its buyer about it. */
import type { BilingualFinding, BilingualMessage, ProjectDuration } from '@/core/records/projects';
import {
  amount,
  type Field,
  group,
  listOf,
  nullable,
  oneOf,
  optional,
  text,
  whole,
  withDefault,
} from '../fields';
import { contactDetailsIn } from '../listings/contactDetails';
import { usualBudget } from '../listings/usualPrices';
import { categories, type JobRow } from '../marketplace';
import { refuseField } from '../refusals';
import { settings } from '../system';
import type { World } from '../world';

export const LEAST_PRICE_IQD = 5000;
const MOST_FILES = 5;

export const duration = () =>
  oneOf<ProjectDuration>(
    'less_than_1_week',
    '1_to_4_weeks',
    '1_to_3_months',
    '3_to_6_months',
    'more_than_6_months',
  );

/** Noon in Greenwich of a day that some calendar has. */
const day = (): Field<string> => ({
  read(value, where) {
    const given = text().read(value, where);
    if ('faults' in given) return given;
    const [, date] = /^(\d{4}-\d\d-\d\d)T12:00:00(?:Z|\+00:00)$/.exec(given.value) ?? [];
    const time = Date.parse(given.value);
    const isReal = date && Number.isFinite(time) && new Date(time).toISOString().startsWith(date);
    return isReal
      ? { value: new Date(time).toISOString() }
      : { faults: [{ msg: 'Input should be a valid date', msg_ar: 'هذا التاريخ غير موجود.' }] };
  },
});

const details = {
  deliverable_quantity: whole({ min: 1, max: 10_000 }),
  deliverable_unit: text({ min: 2, max: 60 }),
  purpose: text({ min: 10, max: 300 }),
  deadline: nullable(day()),
  delivery_days: nullable(whole({ min: 1, max: 365 })),
};

const brief = {
  title: text({ min: 10, max: 200 }),
  description: text({ min: 1, max: 10_000 }),
  category: text({ min: 1 }),
  fixed_price: amount({ min: LEAST_PRICE_IQD }),
  experience_level: nullable(oneOf('entry', 'intermediate', 'expert')),
  duration: nullable(duration()),
  attachments: withDefault(
    listOf(group({ url: text({ min: 1 }), filename: text({ min: 1 }) }), { max: MOST_FILES }),
    [],
  ),
  screening_questions: nullable(listOf(text({ min: 1, max: 200 }), { max: 2 })),
};

export const newProject = { ...brief, ...details };

/** Old projects have no details, and an edit may leave them out. */
export const editedProject = {
  ...brief,
  deliverable_quantity: optional(details.deliverable_quantity),
  deliverable_unit: optional(details.deliverable_unit),
  purpose: optional(details.purpose),
  deadline: optional(details.deadline),
  delivery_days: optional(details.delivery_days),
};

interface Delivery {
  deadline?: string | null;
  delivery_days?: number | null;
}

/** Either a date that is not over, or a number of days. */
export function checkDelivery(world: World, { deadline, delivery_days }: Delivery): void {
  if (!deadline === !delivery_days)
    throw refuseField(
      'deadline',
      'اختر موعد التسليم، أو حدّد عدد الأيام.',
      'Pick a deadline, or set a number of days.',
    );
  if (deadline && deadline.slice(0, 10) < world.iso().slice(0, 10))
    throw refuseField(
      'deadline',
      'موعد التسليم يجب أن يكون اليوم أو بعده.',
      'The deadline must be today or later.',
    );
}

export function checkCategory(world: World, name: string): void {
  if (!categories(world).find((one) => one.name_en === name))
    throw refuseField('category', 'اختر تصنيفاً من القائمة.', 'Choose a category from the list.');
}

type Written = Pick<JobRow, 'title' | 'description' | 'purpose' | 'screening_questions'>;

/** Reviewers look at everything while `settings/projects` says so, and always at contact details. */
export function isHeld(world: World, job: Written): boolean {
  const words = [job.title, job.description, job.purpose, ...(job.screening_questions ?? [])];
  return (
    settings(world).get('projects')?.hold === true || contactDetailsIn(words.join('\n')).length > 0
  );
}

interface Draft {
  description: string;
  category: string;
  fixed_price: number;
  duration?: string | null;
}

export function budgetWarnings(
  world: World,
  { category, fixed_price }: Omit<Draft, 'description'>,
): BilingualMessage[] {
  const {
    available,
    typical_price = 0,
    low_factor = 0,
    high_factor = 0,
  } = usualBudget(world, category);
  if (!available) return [];
  if (fixed_price < typical_price * low_factor)
    return [
      {
        message_ar: 'ميزانيتك أقل بكثير من المعتاد لمثل هذا العمل، فقد تصلك عروض قليلة.',
        message_en: 'Your budget is far below the usual one for such work: few sellers may answer.',
      },
    ];
  if (fixed_price > typical_price * high_factor)
    return [
      {
        message_ar: 'ميزانيتك أعلى بكثير من المعتاد لمثل هذا العمل. تأكد من عدد الأصفار.',
        message_en: 'Your budget is far above the usual one for such work. Check the zeros.',
      },
    ];
  return [];
}

/** In digits or in words. */
const HOW_MANY =
  /\p{Nd}|\b(?:one|two|three|four|five|six|seven|eight|nine|ten|dozen|hundred|thousand)\b|(?<!\p{L})[وب]?(?:واحد|اثن|ثلاث|[اأ]ربع|خمس|ست|سبع|ثمان|تسع|عشر|مئة|مائة|[اأ]لف)/iu;

/** What a buyer should know before posting. */
export function findingsIn(world: World, draft: Draft): BilingualFinding[] {
  const findings: BilingualFinding[] = [];
  if (contactDetailsIn(draft.description).length > 0)
    findings.push({
      severity: 'warning',
      ar: 'في الوصف معلومات اتصال، فسيراجعه فريقنا قبل نشره. يراسلك البائعون من داخل نوفيل.',
      en: 'The brief contains contact details, so our team will review it first. Sellers can write to you on Nuvel.',
    });
  if (!HOW_MANY.test(draft.description))
    findings.push({
      severity: 'warning',
      ar: 'لا يوجد أي رقم في الوصف: كم قطعة أو صفحة أو دقيقة تحتاج؟',
      en: 'There is no number in the brief: how many pieces, pages or minutes do you need?',
    });
  for (const { message_ar, message_en } of budgetWarnings(world, draft))
    findings.push({ severity: 'warning', ar: message_ar, en: message_en });
  if (!draft.duration)
    findings.push({
      severity: 'info',
      ar: 'تحديد المدة يساعد البائعين على التسعير.',
      en: 'An expected duration helps sellers to set a price.',
    });
  return findings;
}
