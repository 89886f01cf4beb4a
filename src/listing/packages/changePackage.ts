import type { ChangeServiceForm } from '../listingForm';
import type { PackageDraft, SellerTier } from './packageDrafts';

/** Changes one package, and leaves the others as they are by then. */
export function changePackage(
  change: ChangeServiceForm,
  tier: SellerTier,
  news: Partial<PackageDraft>,
): void {
  change(({ packages }) => ({
    packages: { ...packages, [tier]: { ...packages[tier], ...news } },
  }));
}

/** Offers a package, or no longer. */
export function offerPackage(change: ChangeServiceForm, tier: SellerTier, enabled: boolean): void {
  changePackage(change, tier, { enabled });
}
