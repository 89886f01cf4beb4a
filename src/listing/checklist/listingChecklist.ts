import type { ServiceDeliverables } from '@/core/records/services';
import { formatCount, t } from '@/core/words';
import { formatsApply, hasFormats } from '../deliverables/deliverablesRules';
import type { FieldErrors, FormField } from '../formFields';
import { tierLabel } from '../packages/packageDrafts';
import {
  type ChecklistPackage,
  packagesWithoutQuantity,
  tierPriceProblem,
  tiersOnlyDifferByPrice,
} from './packageContents';
import { realContentLength } from './realContent';
import { isMultiServiceTitle } from './titleNouns';

export const CHECKLIST_DESCRIPTION_MIN = 150;
export const CHECKLIST_TAGS_MIN = 3;
export const CHECKLIST_IMAGES_RECOMMENDED = 3;

/** One condition that a listing must meet before it is sent, or a piece of advice. */
export type ChecklistItem = {
  code: string;
  field: FormField;
  /** Advice never blocks, is never done, and goes when it applies no more. */
  hard: boolean;
  done: boolean;
  text: string;
};

export type ChecklistInput = {
  title: string;
  description: string;
  tags: readonly string[];
  imageCount: number;
  packages: readonly ChecklistPackage[];
  categorySlug?: string;
  deliverables: ServiceDeliverables | null;
  requireDeliverables: boolean;
  /** Published, be it paused. */
  live?: boolean;
  /** For a published listing: only what the seller changed is judged. */
  changed?: { description: boolean; packages: boolean };
};

export function listingChecklist(listing: ChecklistInput): ChecklistItem[] {
  const { packages, changed, deliverables, imageCount } = listing;
  const judgesPackages = changed?.packages ?? true;
  const hasTiers = judgesPackages && packages.length > 1;
  const isFormatOwed = listing.requireDeliverables && formatsApply(listing.categorySlug);

  const items = [
    (changed?.description ?? true) && descriptionItem(listing.description),
    !changed && tagsItem(listing.tags),
    required(
      'checklist_images',
      'images',
      imageCount >= 1,
      t('صورة واحدة على الأقل من أعمالك', 'At least one image of your work'),
    ),
    hasTiers && tierPricesItem(packages),
    isFormatOwed &&
      required(
        'checklist_deliverables',
        'deliverables',
        hasFormats(deliverables),
        t(
          'اختر صيغة واحدة على الأقل في «ما ستستلمه»',
          'Pick at least one format under “What you receive”',
        ),
      ),
    hasTiers &&
      required(
        'checklist_tiers_same',
        'packages',
        !tiersOnlyDifferByPrice(packages),
        t(
          'كل باقة أعلى تشمل أكثر، لا السعر فقط: عدداً أكبر، أو تعديلات أكثر، أو تسليماً أسرع',
          'Each higher package includes more, not just a higher price: more items, revisions or faster delivery',
        ),
      ),
    judgesPackages &&
      packages.length > 0 &&
      required(
        'checklist_quantity',
        'packages',
        !packagesWithoutQuantity(packages),
        t(
          'الباقات تذكر ما يحصل عليه المشتري بالأرقام (مثلاً «٣ مقترحات، تعديلان»)',
          'The packages say what the buyer gets in numbers (for example “3 concepts, 2 revisions”)',
        ),
      ),
    isMultiServiceTitle(listing.title) &&
      advice(
        'checklist_multi_service',
        'title',
        t(
          'العنوان يجمع عدة خدمات: خدمة واحدة لكل إعلان',
          'The title joins several services: one service per listing',
        ),
      ),
    imageCount > 1 &&
      imageCount < CHECKLIST_IMAGES_RECOMMENDED &&
      advice(
        'checklist_more_images',
        'images',
        t(
          `اختياري: ${formatCount(CHECKLIST_IMAGES_RECOMMENDED)} صور تساعد المشتري على القرار (لديك ${formatCount(imageCount)})`,
          `Optional: ${CHECKLIST_IMAGES_RECOMMENDED} images help buyers decide (you have ${imageCount})`,
        ),
      ),
    listing.live &&
      !hasFormats(deliverables) &&
      advice(
        'checklist_add_deliverables',
        'deliverables',
        t(
          'أضف «ما ستستلمه»: الصيغ وهل تشمل الملفات المصدرية',
          'Add “What you receive”: the formats and whether source files are included',
        ),
      ),
  ];
  return items.filter((item) => !!item);
}

const required = (code: string, field: FormField, done: boolean, text: string): ChecklistItem => ({
  code,
  field,
  hard: true,
  done,
  text,
});

const advice = (code: string, field: FormField, text: string): ChecklistItem => ({
  code,
  field,
  hard: false,
  done: false,
  text,
});

function descriptionItem(description: string): ChecklistItem {
  const count = realContentLength(description);
  const min = CHECKLIST_DESCRIPTION_MIN;
  return required(
    'checklist_description',
    'description',
    count >= min,
    t(
      `وصف من ${formatCount(min)} حرفاً على الأقل (لديك ${formatCount(count)})`,
      `A description of at least ${min} characters (you have ${count})`,
    ),
  );
}

function tagsItem(tags: readonly string[]): ChecklistItem {
  const count = tags.filter((tag) => tag.trim()).length;
  const min = CHECKLIST_TAGS_MIN;
  return required(
    'checklist_tags',
    'tags',
    count >= min,
    t(
      `${formatCount(min)} كلمات مفتاحية على الأقل (لديك ${formatCount(count)})`,
      `At least ${min} tags (you have ${count})`,
    ),
  );
}

function tierPricesItem(packages: readonly ChecklistPackage[]): ChecklistItem {
  const problem = tierPriceProblem(packages);
  const [higher, lower] = problem ? [tierLabel(problem.higher), tierLabel(problem.lower)] : [];
  return required(
    'checklist_tier_prices',
    'packages',
    !problem,
    problem
      ? t(
          `سعر الباقة ${higher} يجب أن يكون أعلى من الباقة ${lower}`,
          `The ${higher} package must cost more than ${lower}`,
        )
      : t(
          'كل باقة أعلى سعرها أكبر من التي قبلها',
          'Each higher package costs more than the one below',
        ),
  );
}

// ---- What is missing ----

export const failingHard = (items: readonly ChecklistItem[]) =>
  items.filter(({ hard, done }) => hard && !done);

/** Of the required items; advice isn't counted. */
export function checklistProgress(items: readonly ChecklistItem[]) {
  const required = items.filter(({ hard }) => hard);
  return { done: required.filter(({ done }) => done).length, total: required.length };
}

/** Where there is something to do, in the order of the screen; what is wrong with a field is first. */
export function firstMissingField(
  errors: FieldErrors,
  items: readonly ChecklistItem[],
  order: readonly FormField[],
): FormField | null {
  const missing = failingHard(items).map(({ field }) => field);
  return (
    order.find((field) => errors[field]) ?? order.find((field) => missing.includes(field)) ?? null
  );
}

/** A field's own message says more than the list's. */
const SAID_BY_FIELD: readonly FormField[] = ['description', 'images'];

/** All that keeps a listing from being sent, in words. */
export function sendBlockers(
  errors: FieldErrors,
  items: readonly ChecklistItem[],
  order: readonly FormField[],
): string[] {
  const isSaid = ({ field }: ChecklistItem) => SAID_BY_FIELD.includes(field) && !!errors[field];
  return [
    ...order.flatMap((field) => errors[field] || []),
    ...failingHard(items).flatMap((item) => (isSaid(item) ? [] : item.text)),
  ];
}

/** One line alone, several as a list. */
export const bulletLines = (lines: readonly string[]): string =>
  lines.length === 1 ? lines[0]! : lines.map((line) => `• ${line}`).join('\n');
