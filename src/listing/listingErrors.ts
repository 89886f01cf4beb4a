import { formatCount, t } from '@/core/words';
import type { ChecklistItem } from './checklist/listingChecklist';
import type { FieldErrors } from './formFields';
import { descriptionFloorError } from './listingFloors';
import type { ServiceForm } from './listingForm';
import { firstPackageError, type PackageErrorsByTier } from './packages/packageRules';
import { faqErrors } from './questions/faqRules';
import { stripFormHint, TITLE_MAX_CHARS, TITLE_MIN_CHARS } from './titleRules';

export const DESCRIPTION_MAX_CHARS = 5000;

/** How a listing stands: what is wrong with its fields, and what else it needs for the reviewers. */
export type ListingJudgement = {
  errors: FieldErrors;
  packageErrors: PackageErrorsByTier;
  items: readonly ChecklistItem[];
};

type FormState = {
  packageErrors: PackageErrorsByTier;
  /** A saved description that nobody touched may stay as short as it is. */
  descriptionEnforced: boolean;
};

/** What a listing can't be saved with, be it new or not. */
export function savingErrors(
  form: ServiceForm,
  { packageErrors, descriptionEnforced }: FormState,
): FieldErrors {
  const [halfWritten] = Object.values(faqErrors(form.faq));
  return onlyMessages({
    title: titleError(form.title),
    description:
      tooLongDescription(form.description) ??
      (descriptionEnforced ? descriptionFloorError(form.description) : null),
    packages: firstPackageError(packageErrors),
    extras: halfWritten,
  });
}

type NewListing = { imageCount: number; hasSubcategories: boolean };

/** What else a new listing needs; a draft goes without pictures. */
export function newListingErrors(
  form: ServiceForm,
  { imageCount, hasSubcategories }: NewListing,
): FieldErrors {
  return onlyMessages({
    images:
      imageCount === 0 &&
      t(
        'أضف صورة واحدة على الأقل قبل الإرسال للمراجعة.',
        'Add at least one image before submitting for review.',
      ),
    category: !form.categoryId && t('اختر فئة.', 'Pick a category.'),
    subcategory:
      hasSubcategories &&
      !form.subcategoryId &&
      t(
        'اختر فئة فرعية، أو «أخرى» إن لم تجد المناسبة.',
        'Pick a subcategory, or Other if none fits.',
      ),
  });
}

function titleError(title: string): string | null {
  if (stripFormHint(title).length < TITLE_MIN_CHARS) {
    return t('العنوان: ١٠ أحرف على الأقل.', 'Title: at least 10 characters.');
  }
  if (title.trim().length <= TITLE_MAX_CHARS) return null;
  return t('العنوان: ١٠٠ حرف كحد أقصى.', 'Title: at most 100 characters.');
}

function tooLongDescription(description: string): string | null {
  if (description.trim().length <= DESCRIPTION_MAX_CHARS) return null;
  return t(
    `الوصف: ${formatCount(DESCRIPTION_MAX_CHARS)} حرف كحد أقصى.`,
    `Description: at most ${DESCRIPTION_MAX_CHARS} characters.`,
  );
}

type Messages = { [Field in keyof FieldErrors]: FieldErrors[Field] | false | null };

const onlyMessages = (messages: Messages): FieldErrors =>
  Object.fromEntries(Object.entries(messages).filter(([, message]) => message));
