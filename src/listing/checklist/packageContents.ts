import {
  offeredTiers,
  type PackageDraft,
  type PackageDrafts,
  parseFeatures,
  type SellerTier,
} from '../packages/packageDrafts';

/** A package as it is judged: what can't be read as a number is null. */
export type ChecklistPackage = {
  tier: SellerTier;
  price: number | null;
  deliveryDays: number | null;
  revisions: number | null;
  description: string;
  features: string[];
};

/** Cheapest tier first. */
export const checklistPackages = (drafts: PackageDrafts): ChecklistPackage[] =>
  offeredTiers(drafts).map((tier) => checklistPackage(tier, drafts[tier]));

const checklistPackage = (tier: SellerTier, draft: PackageDraft): ChecklistPackage => ({
  tier,
  price: readNumber(draft.price),
  deliveryDays: readNumber(draft.deliveryDays),
  revisions: draft.revisions.trim() ? readNumber(draft.revisions) : 1,
  description: draft.description,
  features: parseFeatures(draft.features),
});

function readNumber(typed: string): number | null {
  const value = Number(typed.trim() || Number.NaN);
  return Number.isFinite(value) ? value : null;
}

/** The first package that costs no more than the one below it. */
export function tierPriceProblem(
  packages: readonly ChecklistPackage[],
): { higher: SellerTier; lower: SellerTier } | null {
  for (const [place, higher] of packages.entries()) {
    const lower = packages[place - 1];
    if (lower?.price == null || higher.price === null) continue;
    if (higher.price <= lower.price) return { higher: higher.tier, lower: lower.tier };
  }
  return null;
}

const oneLine = (text: string) => text.trim().replace(/\s+/g, ' ');

/** What the buyer gets for the price; the order of the features doesn't matter. */
const contentOf = ({ deliveryDays, revisions, description, features }: ChecklistPackage) =>
  JSON.stringify([deliveryDays, revisions, oneLine(description), features.map(oneLine).sort()]);

export function tiersOnlyDifferByPrice([lowest, ...others]: readonly ChecklistPackage[]): boolean {
  if (!lowest || others.length === 0) return false;
  const content = contentOf(lowest);
  return others.every((other) => contentOf(other) === content);
}

const QUANTITIES = [
  /[0-9\u0660-\u0669\u06F0-\u06F9]/,
  /\b(?:one|two|three|four|five|six|seven|eight|nine|ten|dozen|single|unlimited|all)\b/i,
  /واحد|اثن|ثلاث|[اأ]ربع|خمس|ست|سبع|ثمان|تسع|عشر|مئ|مائ|[اأ]لف|نصف|كل |غير محدود|لا محدود|بلا حد|مفتوح/,
  // The endings of two, and of several.
  /\S{3}(?:ان|ين)(?!\S)/,
];

export function packagesWithoutQuantity(packages: readonly ChecklistPackage[]): boolean {
  const texts = packages.map(({ description, features }) => [description, ...features].join(' '));
  return texts.length > 0 && !texts.some((text) => QUANTITIES.some((sign) => sign.test(text)));
}
