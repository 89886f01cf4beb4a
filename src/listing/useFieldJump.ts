import { useRef } from 'react';
import type { HostInstance, ScrollView } from 'react-native';
import { placeInScroller } from '@/ui/placeInScroller';
import { firstMissingField } from './checklist/listingChecklist';
import type { FormField } from './formFields';
import type { ListingJudgement } from './listingErrors';
import { SELLER_TIERS, type SellerTier } from './packages/packageDrafts';

/** Kept free above a field that the form jumps to. */
const MARGIN = 16;

/** Scrolls a form to a field. `track` gives the reference for the view that shows it. */
export function useFieldJump() {
  const scrollRef = useRef<ScrollView>(null);
  const views = useRef<Partial<Record<FormField | SellerTier, HostInstance | null>>>({});

  const scrollTo = (y: number) => scrollRef.current?.scrollTo({ y, animated: true });
  // Measured once the messages stand that came with the same press: they push the fields down.
  const jump = (place: FormField | SellerTier) =>
    requestAnimationFrame(async () => {
      const view = views.current[place];
      const found = view && (await placeInScroller(view, scrollRef.current));
      if (found) scrollTo(Math.max(0, found.top - MARGIN));
    });
  return {
    scrollRef,
    track: (place: FormField | SellerTier) => (view: HostInstance | null) => {
      views.current[place] = view;
    },
    /** To what is wrong or missing first, in the order of the screen. */
    toMissing: (
      { errors, packageErrors, items }: ListingJudgement,
      order: readonly FormField[],
    ) => {
      const field = firstMissingField(errors, items, order);
      const tier = field === 'packages' && SELLER_TIERS.find((one) => packageErrors[one]);
      if (field) jump(tier || field);
    },
    toTop: () => scrollTo(0),
  };
}
