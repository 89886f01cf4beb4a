import { say } from '@/core/words';

/** What a seller may offer, cheapest first. "custom" packages are made in chats, never here. */
export const SELLER_TIERS = ['basic', 'standard', 'premium'] as const;
export type SellerTier = (typeof SELLER_TIERS)[number];

export const TIER_LABELS: Record<SellerTier, { ar: string; en: string }> = {
  basic: { ar: 'الأساسية', en: 'Basic' },
  standard: { ar: 'القياسية', en: 'Standard' },
  premium: { ar: 'المميزة', en: 'Premium' },
};
export const tierLabel = (tier: SellerTier) => say(TIER_LABELS[tier]);

/** One package as the form holds it: all but the first are texts as typed. */
export type PackageDraft = {
  /** Whether it is offered; the basic one always is. What was typed survives switching it off. */
  enabled: boolean;
  name: string;
  description: string;
  price: string;
  deliveryDays: string;
  /** `UNLIMITED_REVISIONS`, or as many as typed; none typed is 1. */
  revisions: string;
  /** One a line. */
  features: string;
};
export type PackageField = Exclude<keyof PackageDraft, 'enabled'>;
export type PackageDrafts = Record<SellerTier, PackageDraft>;

export const UNLIMITED_REVISIONS = '-1';

export const emptyPackage = (enabled = false): PackageDraft => ({
  enabled,
  name: '',
  description: '',
  price: '',
  deliveryDays: '3',
  revisions: '1',
  features: '',
});

export const initialPackageDrafts = (): PackageDrafts => ({
  basic: emptyPackage(true),
  standard: emptyPackage(),
  premium: emptyPackage(),
});

export const offeredTiers = (drafts: PackageDrafts): SellerTier[] =>
  SELLER_TIERS.filter((tier) => tier === 'basic' || drafts[tier].enabled);

/** What stands in a package that is not offered counts for nothing. */
export function packageDraftsDiffer(one: PackageDrafts, other: PackageDrafts): boolean {
  return SELLER_TIERS.some((tier) => {
    const fields = Object.keys(one[tier]) as (keyof PackageDraft)[];
    const compared = one[tier].enabled ? fields : (['enabled'] as const);
    return compared.some((field) => one[tier][field] !== other[tier][field]);
  });
}

export const packageDraftsTouched = (drafts: PackageDrafts) =>
  packageDraftsDiffer(drafts, initialPackageDrafts());

/** The features as typed, one a line, as a list. */
export const parseFeatures = (text: string): string[] =>
  text
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean);
