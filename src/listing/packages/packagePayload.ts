import type { ServicePackage } from '@/core/records/services';
import {
  initialPackageDrafts,
  offeredTiers,
  type PackageDraft,
  type PackageDrafts,
  parseFeatures,
  SELLER_TIERS,
  type SellerTier,
} from './packageDrafts';

/** A package as the editor sends it: the server knows it by its tier. */
type PackagePayload = Omit<ServicePackage, 'id'>;
type PackageEdits = { packages?: PackagePayload[]; removed_tiers?: SellerTier[] };

type SavedPackages = readonly ServicePackage[] | null | undefined;

const savedPackage = (saved: SavedPackages, tier: SellerTier) =>
  saved?.find((one) => one.tier === tier);

// ---- From the server into the form ----

export function draftsFromPackages(saved: SavedPackages): PackageDrafts {
  const drafts = initialPackageDrafts();
  for (const tier of SELLER_TIERS) {
    const one = savedPackage(saved, tier);
    if (one) drafts[tier] = draftFromPackage(one);
  }
  return drafts;
}

function draftFromPackage(saved: ServicePackage): PackageDraft {
  const price = Number(saved.price ?? Number.NaN);
  return {
    enabled: true,
    name: saved.name ?? '',
    description: saved.description ?? '',
    price: Number.isFinite(price) ? String(price) : '',
    deliveryDays: String(saved.delivery_days ?? 3),
    revisions: String(saved.revisions ?? 1),
    features: (saved.features ?? []).join('\n'),
  };
}

// ---- From the form to the server ----

/**
 * Texts that differ from the saved ones by nothing but blanks go as they were saved, so that the
 * package counts as unchanged.
 */
function draftToPayload(
  tier: SellerTier,
  draft: PackageDraft,
  saved?: ServicePackage,
): PackagePayload {
  const features = parseFeatures(draft.features);
  const savedFeatures = saved?.features ?? [];
  return {
    tier,
    name: textToSend(draft.name, saved?.name),
    description: textToSend(draft.description, saved?.description),
    price: Number(draft.price.trim()),
    delivery_days: Number(draft.deliveryDays.trim()),
    revisions: Number(draft.revisions.trim() || 1),
    features: sameLines(features, parseFeatures(savedFeatures.join('\n')))
      ? savedFeatures
      : features,
  };
}

const textToSend = (typed: string, saved: string | null | undefined): string =>
  typed.trim() === (saved ?? '').trim() ? (saved ?? '') : typed.trim();

const sameLines = (one: readonly string[], other: readonly string[]) =>
  one.length === other.length && one.every((line, place) => line === other[place]);

export const buildCreatePackages = (drafts: PackageDrafts): PackagePayload[] =>
  offeredTiers(drafts).map((tier) => draftToPayload(tier, drafts[tier]));

/**
 * The changed packages and the tiers that are no longer offered. The server keeps whatever is not
 * named, "custom" packages always.
 */
export function buildPackageEdits(drafts: PackageDrafts, saved: SavedPackages): PackageEdits {
  const offered = offeredTiers(drafts);
  const packages = offered.flatMap((tier) => {
    const held = savedPackage(saved, tier);
    const payload = draftToPayload(tier, drafts[tier], held);
    return held && isSaved(payload, held) ? [] : [payload];
  });
  const removed = SELLER_TIERS.filter(
    (tier) => !offered.includes(tier) && savedPackage(saved, tier),
  );
  return {
    ...(packages.length > 0 && { packages }),
    ...(removed.length > 0 && { removed_tiers: removed }),
  };
}

const isSaved = (payload: PackagePayload, saved: ServicePackage) =>
  payload.name === saved.name &&
  payload.description === (saved.description ?? '') &&
  payload.price === Number(saved.price) &&
  payload.delivery_days === saved.delivery_days &&
  payload.revisions === saved.revisions &&
  sameLines(payload.features ?? [], saved.features ?? []);

/** New, or reworded: only then must an old description grow to today's least length. */
export function packageDescriptionChanged(
  tier: SellerTier,
  draft: PackageDraft,
  saved: SavedPackages,
): boolean {
  const held = savedPackage(saved, tier);
  return !held || draft.description.trim() !== (held.description ?? '').trim();
}
