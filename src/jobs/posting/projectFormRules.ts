import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import type { Job } from '@/core/records/projects';
import { formatCount, isAr, t } from '@/core/words';
import { formatIqd } from '@/ui/money';
import {
  projectDetailsEmpty,
  projectDetailsFromJob,
  validateProjectDetails,
} from '../projectDetails';
import { BRIEF_MIN_CHARS } from './briefChecklist';
import { writtenLength } from './briefTemplate';
import { budgetOf, type ProjectForm } from './projectForm';

export const TITLE_MIN = 10;
export const TITLE_MAX = 200;
export const BRIEF_MAX = 10_000;

type Circumstances = {
  /** The project as it was, where one is edited. */
  saved?: Job;
  /** English names of the categories to choose from. */
  categories: readonly string[];
  /** The buyer has said that they hire, not sell. */
  isHiring: boolean;
  today: string;
};

/** From the top of the form down. */
const FIELDS = [
  'title',
  'description',
  'attachments',
  'category',
  'budget',
  'deliverable_quantity',
  'deliverable_unit',
  'deadline',
  'delivery_days',
  'purpose',
  'hiring',
] as const;
export type ProjectField = (typeof FIELDS)[number];

/** What is wrong with each field; one that passes has no entry. */
export type ProjectProblems = Partial<Record<ProjectField, string | null>>;

export const firstProblem = (problems: ProjectProblems): ProjectField | undefined =>
  FIELDS.find((field) => problems[field]);

/** All that keeps a project from being posted. */
export function projectProblems(
  form: ProjectForm,
  { saved, categories, isHiring, today }: Circumstances,
): ProjectProblems {
  // Projects from before there were details may stay without.
  const needsNone = saved && projectDetailsEmpty(projectDetailsFromJob(saved));
  const isBare = needsNone && projectDetailsEmpty(form.details);
  return {
    title: titleProblem(form.title.trim().length),
    description: briefProblem(form.description.trim(), saved?.description.trim()),
    category: categories.includes(form.category)
      ? null
      : t('اختر تصنيفاً', 'Please select a category'),
    budget: budgetProblem(budgetOf(form) ?? 0),
    ...(!isBare && validateProjectDetails(form.details, isAr, today)),
    hiring: isHiring
      ? null
      : t(
          'أكّد أنك تريد توظيف شخص والدفع له. إن كنت تقدّم عملك فانشر خدمة بدلاً من مشروع.',
          "Confirm that you want to hire someone and pay them. If you're offering your work, publish a service instead.",
        ),
  };
}

function titleProblem(length: number): string | null {
  if (length < TITLE_MIN) {
    return t(
      `العنوان قصير (${formatCount(TITLE_MIN)} أحرف على الأقل)`,
      `Title too short (min ${TITLE_MIN} characters)`,
    );
  }
  if (length <= TITLE_MAX) return null;
  return t(
    `العنوان طويل جداً (${formatCount(TITLE_MAX)} حرف كحدّ أقصى)`,
    `Title too long (max ${TITLE_MAX} characters)`,
  );
}

/** A saved one may stay as short as it is. */
function briefProblem(brief: string, saved: string | undefined): string | null {
  if (brief !== saved && writtenLength(brief) < BRIEF_MIN_CHARS) {
    return t(
      `الوصف قصير (${formatCount(BRIEF_MIN_CHARS)} حرف على الأقل)`,
      `Description too short (min ${BRIEF_MIN_CHARS} characters)`,
    );
  }
  if (brief.length <= BRIEF_MAX) return null;
  return t(
    `الوصف طويل جداً (${formatCount(BRIEF_MAX)} حرف كحدّ أقصى)`,
    `Description too long (max ${formatCount(BRIEF_MAX)} characters)`,
  );
}

function budgetProblem(budget: number): string | null {
  if (budget >= MIN_PAYMENT_IQD) return null;
  const least = formatIqd(MIN_PAYMENT_IQD, isAr);
  return t(`أدخل سعراً صالحاً (${least} على الأقل)`, `Enter a valid price (at least ${least})`);
}
