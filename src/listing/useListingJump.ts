import { useFieldJump } from '@/ui/useFieldJump';
import { firstMissingField } from './checklist/listingChecklist';
import type { FormField } from './formFields';
import type { ListingJudgement } from './listingErrors';
import { SELLER_TIERS, type SellerTier } from './packages/packageDrafts';

/** Scrolls the form of a listing to what it lacks. */
export function useListingJump() {
  const jumper = useFieldJump<FormField | SellerTier>();
  return {
    ...jumper,
    /** To what is wrong or missing first, in the order of the screen. */
    toMissing: (
      { errors, packageErrors, items }: ListingJudgement,
      order: readonly FormField[],
    ) => {
      const field = firstMissingField(errors, items, order);
      const tier = field === 'packages' && SELLER_TIERS.find((one) => packageErrors[one]);
      if (field) jumper.toField(tier || field);
    },
  };
}
