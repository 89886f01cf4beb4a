import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useFieldJump } from '@/ui/useFieldJump';
import { bulletLines, firstMissingField } from './checklist/listingChecklist';
import type { FormField } from './formFields';
import type { ListingJudgement } from './listingErrors';
import { SELLER_TIERS, type SellerTier } from './packages/packageDrafts';

/** What is wrong or missing first, in the order of the screen. */
function firstFault(
  { errors, packageErrors, items }: ListingJudgement,
  order: readonly FormField[],
): FormField | SellerTier | undefined {
  const field = firstMissingField(errors, items, order);
  const tier = field === 'packages' && SELLER_TIERS.find((one) => packageErrors[one]);
  return tier || field || undefined;
}

/** Leads to what the form of a listing lacks. */
export function useListingJump() {
  const jumper = useFieldJump<FormField | SellerTier>();
  return {
    ...jumper,
    toMissing: (judgement: ListingJudgement, order: readonly FormField[]) => {
      const fault = firstFault(judgement, order);
      if (fault) jumper.toField(fault);
    },
    /** Says why the form goes nowhere, over the field that comes first. */
    refuse: (
      title: string,
      reasons: readonly string[],
      judgement: ListingJudgement,
      order: readonly FormField[],
    ) => {
      const fault = firstFault(judgement, order);
      if (fault) jumper.show(fault);
      const readOn = () => fault && jumper.toField(fault);
      const buttons = [{ text: t('حسناً', 'OK'), onPress: readOn }];
      alert({ title, message: bulletLines(reasons), buttons });
    },
  };
}
