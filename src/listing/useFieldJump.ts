import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { firstMissingField } from './checklist/listingChecklist';
import type { FormField } from './formFields';
import type { ListingJudgement } from './listingErrors';
import { SELLER_TIERS, type SellerTier } from './packages/packageDrafts';

/** Kept free above a field that the form jumps to. */
const MARGIN = 16;

/**
 * Scrolls a form to a field. `track` goes onto views that lie directly in the scrolled content, and
 * onto the packages, which lie within theirs.
 */
export function useFieldJump() {
  const scrollRef = useRef<ScrollView>(null);
  const offsets = useRef<Partial<Record<FormField | SellerTier, number>>>({});

  const scrollTo = (y: number) => scrollRef.current?.scrollTo({ y, animated: true });
  return {
    scrollRef,
    track: (place: FormField | SellerTier) => (event: LayoutChangeEvent) => {
      offsets.current[place] = event.nativeEvent.layout.y;
    },
    /** To what is wrong or missing first, in the order of the screen. */
    toMissing: (
      { errors, packageErrors, items }: ListingJudgement,
      order: readonly FormField[],
    ) => {
      const field = firstMissingField(errors, items, order);
      const offset = field && offsets.current[field];
      if (typeof offset !== 'number') return;
      const tier = field === 'packages' && SELLER_TIERS.find((one) => packageErrors[one]);
      const within = (tier && offsets.current[tier]) || 0;
      scrollTo(Math.max(0, offset + within - MARGIN));
    },
    toTop: () => scrollTo(0),
  };
}
