import { noteScreenChange } from '@/device/doubleTap';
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

/** Offers a package, or no longer: another thing stands in its place at once. */
export function offerPackage(change: ChangeServiceForm, tier: SellerTier, enabled: boolean): void {
  noteScreenChange();
  changePackage(change, tier, { enabled });
}
