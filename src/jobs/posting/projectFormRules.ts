import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import type { Job } from '@/core/records/projects';
import { formatCount, isAr, t } from '@/core/words';
import { BRIEF_MIN_CHARS } from '@/listing/prices/briefChecklist';
import { formatIqd } from '@/ui/money';
import {
  projectDetailsEmpty,
  projectDetailsFromJob,
  validateProjectDetails,
} from '../projectDetails';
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

/** The first thing that keeps a project from being posted, or null. */
export function projectProblem(
  form: ProjectForm,
  { saved, categories, isHiring, today }: Circumstances,
): string | null {
  const title = form.title.trim().length;
  if (title < TITLE_MIN) {
    return t(
      `العنوان قصير (${formatCount(TITLE_MIN)} أحرف على الأقل)`,
      `Title too short (min ${TITLE_MIN} characters)`,
    );
  }
  if (title > TITLE_MAX) {
    return t(
      `العنوان طويل جداً (${formatCount(TITLE_MAX)} حرف كحدّ أقصى)`,
      `Title too long (max ${TITLE_MAX} characters)`,
    );
  }
  const brief = form.description.trim();
  const isAsSaved = brief === saved?.description.trim();
  if (!isAsSaved && writtenLength(brief) < BRIEF_MIN_CHARS) {
    return t(
      `الوصف قصير (${formatCount(BRIEF_MIN_CHARS)} حرفاً على الأقل)`,
      `Description too short (min ${BRIEF_MIN_CHARS} characters)`,
    );
  }
  if (brief.length > BRIEF_MAX) {
    return t(
      `الوصف طويل جداً (${formatCount(BRIEF_MAX)} حرف كحدّ أقصى)`,
      `Description too long (max ${formatCount(BRIEF_MAX)} characters)`,
    );
  }
  if (!categories.includes(form.category)) return t('اختر تصنيفاً', 'Please select a category');
  if ((budgetOf(form) ?? 0) < MIN_PAYMENT_IQD) {
    const least = formatIqd(MIN_PAYMENT_IQD, isAr);
    return t(`أدخل سعراً صالحاً (${least} على الأقل)`, `Enter a valid price (at least ${least})`);
  }
  if (!isHiring) {
    return t(
      'أكّد أنك تريد توظيف شخص والدفع له. إن كنت تقدّم عملك فانشر خدمة بدلاً من مشروع.',
      "Confirm that you want to hire someone and pay them. If you're offering your work, publish a service instead.",
    );
  }
  // Projects from before there were details may stay without.
  const needsNone = saved && projectDetailsEmpty(projectDetailsFromJob(saved));
  if (needsNone && projectDetailsEmpty(form.details)) return null;
  return validateProjectDetails(form.details, isAr, today);
}
