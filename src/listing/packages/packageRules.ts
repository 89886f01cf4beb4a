import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import { formatCount, t } from '@/core/words';
import { packageDescriptionFloorError } from '../listingFloors';
import {
  offeredTiers,
  type PackageDraft,
  type PackageDrafts,
  type PackageField,
  parseFeatures,
  SELLER_TIERS,
  type SellerTier,
  tierLabel,
} from './packageDrafts';

const MIN_PACKAGE_PRICE: number = MIN_PAYMENT_IQD;
export const MAX_PACKAGE_PRICE = 9_999_999_999;
const PACKAGE_NAME_MIN = 3;
export const PACKAGE_NAME_MAX = 80;
export const PACKAGE_DESCRIPTION_MAX = 500;
const MAX_DELIVERY_DAYS = 365;
const MAX_REVISIONS = 99;
export const MAX_PACKAGE_FEATURES = 10;

/** What is wrong with each field; a field that passes has no entry. */
export type PackageErrors = Partial<Record<PackageField, string>>;
/** Only of the packages with something wrong. */
export type PackageErrorsByTier = Partial<Record<SellerTier, PackageErrors>>;

type Check = (draft: PackageDraft, descriptionEnforced: boolean) => string | null;

/** In the order of the fields. */
const CHECKS: Record<PackageField, Check> = {
  name: ({ name }) => {
    const { length } = name.trim();
    if (length === 0) return t('اسم الباقة مطلوب.', 'Package name is required.');
    if (length < PACKAGE_NAME_MIN) {
      return t(
        `اسم الباقة: ${formatCount(PACKAGE_NAME_MIN)} أحرف على الأقل.`,
        `Package name: at least ${PACKAGE_NAME_MIN} characters.`,
      );
    }
    if (length <= PACKAGE_NAME_MAX) return null;
    return t(
      `اسم الباقة: ${formatCount(PACKAGE_NAME_MAX)} حرفاً كحد أقصى.`,
      `Package name: at most ${PACKAGE_NAME_MAX} characters.`,
    );
  },

  description: ({ description }, enforced) => {
    const { length } = description.trim();
    if (length === 0) return t('وصف الباقة مطلوب.', 'Package description is required.');
    if (length > PACKAGE_DESCRIPTION_MAX) {
      return t(
        `وصف الباقة: ${formatCount(PACKAGE_DESCRIPTION_MAX)} حرف كحد أقصى.`,
        `Package description: at most ${PACKAGE_DESCRIPTION_MAX} characters.`,
      );
    }
    return enforced ? packageDescriptionFloorError(description) : null;
  },

  price: ({ price }) => {
    const amount = Number(price.trim());
    if (!Number.isFinite(amount) || amount < MIN_PACKAGE_PRICE) {
      return t('السعر: ٥٬٠٠٠ د.ع على الأقل.', 'Price: at least 5,000 IQD.');
    }
    if (amount <= MAX_PACKAGE_PRICE) return null;
    return t('السعر أعلى من الحد المسموح.', 'The price is above the allowed limit.');
  },

  deliveryDays: ({ deliveryDays }) =>
    isWholeWithin(deliveryDays, 1, MAX_DELIVERY_DAYS)
      ? null
      : t(
          `مدة التسليم: من ١ إلى ${formatCount(MAX_DELIVERY_DAYS)} يوماً.`,
          `Delivery: 1 to ${MAX_DELIVERY_DAYS} days.`,
        ),

  revisions: ({ revisions }) =>
    revisions.trim() === '' || isWholeWithin(revisions, -1, MAX_REVISIONS)
      ? null
      : t(
          `التعديلات: من ٠ إلى ${formatCount(MAX_REVISIONS)}، أو اختر «غير محدود».`,
          `Revisions: 0 to ${MAX_REVISIONS}, or tick Unlimited.`,
        ),

  features: ({ features }) =>
    parseFeatures(features).length <= MAX_PACKAGE_FEATURES
      ? null
      : t(
          `${formatCount(MAX_PACKAGE_FEATURES)} مميزات كحد أقصى.`,
          `${MAX_PACKAGE_FEATURES} features at most.`,
        ),
};
const PACKAGE_FIELDS = Object.keys(CHECKS) as PackageField[];

function isWholeWithin(text: string, lowest: number, highest: number): boolean {
  const value = Number(text.trim() || Number.NaN);
  return Number.isInteger(value) && value >= lowest && value <= highest;
}

export function validatePackageDraft(
  draft: PackageDraft,
  descriptionEnforced: boolean,
): PackageErrors {
  const errors: PackageErrors = {};
  for (const field of PACKAGE_FIELDS) {
    const message = CHECKS[field](draft, descriptionEnforced);
    if (message) errors[field] = message;
  }
  return errors;
}

/** Of all that are offered. `descriptionEnforced`: whose description must be long enough. */
export function validatePackageDrafts(
  drafts: PackageDrafts,
  descriptionEnforced: (tier: SellerTier) => boolean,
): PackageErrorsByTier {
  const found = offeredTiers(drafts).map(
    (tier) => [tier, validatePackageDraft(drafts[tier], descriptionEnforced(tier))] as const,
  );
  return Object.fromEntries(found.filter(([, errors]) => Object.keys(errors).length > 0));
}

/** The first thing to mend, with the package's name; null when there is none. */
export function firstPackageError(errors: PackageErrorsByTier): string | null {
  for (const tier of SELLER_TIERS) {
    const field = PACKAGE_FIELDS.find((one) => errors[tier]?.[one]);
    const message = field && errors[tier]?.[field];
    if (message) {
      return t(`الباقة ${tierLabel(tier)}: ${message}`, `${tierLabel(tier)} package: ${message}`);
    }
  }
  return null;
}
