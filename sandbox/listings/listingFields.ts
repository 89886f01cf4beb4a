/** What a listing may hold, as the server takes it from its seller. */
import type { ServicePackage } from '@/core/records/services';
import { visibleLength } from '@/ui/visibleLength';
import {
  type Field,
  flag,
  group,
  listOf,
  nullable,
  oneOf,
  optional,
  read,
  text,
  whole,
  withDefault,
} from '../fields';
import { categories, type ServiceRow } from '../marketplace';
import { type FieldFault, Refusal } from '../refusals';
import type { World } from '../world';
import { asksForContact } from './contactDetails';

/**
 * The two description floors are checked in shortTexts and not in the field rules below, which ask
 * for just one character. There a text can be compared with the one already stored, so an older
 * short text does not block an unrelated edit.
 */
const DESCRIPTION_MIN = 150;
const PACKAGE_DESCRIPTION_MIN = 20;
const MAX_TAGS = 5;
/**
 * Demanded for a review alone; a draft can be saved with fewer tags.
 */
const MIN_TAGS = 3;
export const MAX_IMAGES = 5;

/**
 * Sellers send packages without ids, so an edit refers to a package by its tier.
 */
export type PackageEdit = Omit<ServicePackage, 'id'>;

/**
 * Both ends of each range are included: a price of 5000 passes and 4999 does not. Revisions may be
 * -1, so code that calculates with them must expect a negative number.
 */
const packageEdit = group({
  tier: oneOf('basic', 'standard', 'premium'),
  name: text({ min: 3, max: 80 }),
  description: text({ min: 1, max: 500 }),
  price: whole({ min: 5000, max: 9_999_999_999 }),
  delivery_days: whole({ min: 1, max: 365 }),
  revisions: whole({ min: -1, max: 99 }),
  features: withDefault(listOf(text({ min: 1 }), { max: 10 }), []),
});

/** Buyers answer on the platform, not around it. */
const questionText: Field<string> = {
  // The length rule runs first and its faults are returned as they are. Only a text that passed it
  // is searched for a request for contact details, so a question gets one kind of fault at a time.
  read(value, where) {
    const result = text({ min: 1, max: 300 }).read(value, where);
    if (!('value' in result) || !asksForContact(result.value)) return result;
    return {
      faults: [
        {
          msg: 'Don’t ask buyers for contact details. Everything about the order stays in its chat.',
          msg_ar: 'لا تطلب من المشتري وسيلة تواصل. يبقى كل ما يخص الطلب في محادثته.',
        },
      ],
    };
  },
};

const question = group({
  question: questionText,
  type: oneOf('text', 'file', 'multiple_choice'),
  required: flag(),
  options: withDefault(listOf(text({ min: 1, max: 200 }), { max: 20 }), []),
});

/**
 * Texts in both languages default to empty, so an entry may be written in one of them alone.
 */
const faqText = () => withDefault(text({ max: 2000 }), '');

const faqEntry = group({
  question_ar: faqText(),
  answer_ar: faqText(),
  question_en: faqText(),
  answer_en: faqText(),
});

const deliverables = nullable(
  group({
    formats: listOf(text({ min: 1, max: 30 }), { max: 8 }),
    source_files: nullable(flag()),
    quantity_note: nullable(text({ max: 80 })),
  }),
);

/**
 * The fields that a new listing and an edit read in the same way. The category is left out because
 * a new listing must name one and an edit need not.
 */
const identity = {
  title: text({ min: 10, max: 100 }),
  description: text({ min: 1, max: 5000 }),
  subcategory_id: nullable(text()),
  tags: listOf(text({ min: 1, max: 40 }), { max: MAX_TAGS }),
};

const packages = listOf(packageEdit, { max: 3 });
const questions = listOf(question, { max: 5 });
const faq = listOf(faqEntry, { max: 8 });

/**
 * Questions and FAQ that are not sent become empty lists, so a new listing has no undefined ones.
 */
export const readNewListing = (body: unknown) =>
  read(body, {
    ...identity,
    draft: flag(),
    category_id: text({ min: 1 }),
    packages,
    requirement_questions: withDefault(questions, []),
    faq: withDefault(faq, []),
    deliverables,
  });

/**
 * Fields that are not sent stay undefined, which lets the caller tell "leave it" from "empty it".
 * Deliverables need their own `missing` for this, because null is a real value there and means
 * that they were cleared. The Basic tier is not among the removable ones, as a review requires it.
 */
export const readListingEdit = (body: unknown) =>
  read(body, {
    ...identity,
    category_id: optional(text({ min: 1 })),
    category_move_seen: nullable(text()),
    packages: optional(packages),
    removed_tiers: optional(listOf(oneOf('standard', 'premium'))),
    requirement_questions: optional(questions),
    faq: optional(faq),
    deliverables: { ...deliverables, missing: { value: undefined } } as Field<
      ServiceRow['deliverables'] | undefined
    >,
  });

// ---- Floors ----

const fault = (field: string, msg_ar: string, msg: string): FieldFault => ({
  loc: ['body', field],
  msg,
  msg_ar,
  ctx: { ar: true },
});

type Texts = Pick<ServiceRow, 'description' | 'packages'>;

/** Texts that say too little; those that stand in `known` already are let be. */
export function shortTexts({ description, packages }: Texts, known?: Texts): FieldFault[] {
  const faults: FieldFault[] = [];
  // Without `known` the comparison is with undefined, so the text is measured in any case. With
  // it, a stored description of 120 characters passes unchanged, but a new one of 149 is a fault.
  if (description !== known?.description && visibleLength(description) < DESCRIPTION_MIN)
    faults.push(
      fault(
        'description',
        `الوصف: ${DESCRIPTION_MIN} حرفاً على الأقل.`,
        `Description: at least ${DESCRIPTION_MIN} characters.`,
      ),
    );
  for (const one of packages) {
    // Looks for the same text in any known package, so a short description may move to another
    // tier and still count as known.
    const isKnown = known?.packages.some(({ description: text }) => text === one.description);
    if (isKnown || visibleLength(one.description) >= PACKAGE_DESCRIPTION_MIN) continue;
    faults.push(
      fault(
        'packages',
        `وصف الباقة «${one.name}»: ${PACKAGE_DESCRIPTION_MIN} حرفاً على الأقل.`,
        `Description of the package “${one.name}”: at least ${PACKAGE_DESCRIPTION_MIN} characters.`,
      ),
    );
  }
  return faults;
}

/** What a listing still lacks for a review. */
export function missingForReview(listing: ServiceRow): FieldFault[] {
  // Called without `known`, so texts that an edit let stand are measured here too. The faults are
  // gathered rather than thrown one by one, so the seller learns of all of them in one answer.
  const faults = shortTexts(listing);
  if (listing.tags.length < MIN_TAGS)
    faults.push(
      fault('tags', `${MIN_TAGS} كلمات مفتاحية على الأقل.`, `At least ${MIN_TAGS} tags.`),
    );
  if (listing.images.length === 0)
    faults.push(fault('images', 'أضف صورة واحدة على الأقل.', 'Add at least one image.'));
  if (!listing.packages.some((one) => one.tier === 'basic'))
    faults.push(fault('packages', 'أضف الباقة الأساسية.', 'Add the Basic package.'));
  return faults;
}

/**
 * An empty list passes silently, so callers can hand over the result of the checks above without
 * looking at it.
 */
export function refuseFaults(faults: FieldFault[]): void {
  if (faults.length > 0) throw new Refusal(422, faults);
}

/** A category and its part, as they were chosen together. */
export function categoryFaults(
  world: World,
  chosen: Pick<ServiceRow, 'category_id' | 'subcategory_id'>,
): FieldFault[] {
  // An unknown category ends the check here, since there is no list to look the subcategory up in.
  const category = categories(world).get(chosen.category_id);
  if (!category) return [fault('category_id', 'اختر فئة.', 'Pick a category.')];
  // Null means that no subcategory was chosen and is accepted. An id from another category is
  // refused even if it exists there.
  const isTheirs =
    chosen.subcategory_id === null ||
    category.subcategories.some((one) => one.id === chosen.subcategory_id);
  return isTheirs
    ? []
    : [
        fault(
          'subcategory_id',
          'اختر فئة فرعية من الفئة نفسها.',
          'Pick a subcategory of that category.',
        ),
      ];
}
