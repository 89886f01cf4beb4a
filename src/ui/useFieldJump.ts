import { useRef } from 'react';
import type { HostInstance, ScrollView } from 'react-native';
import { hideKeyboard } from '@/device/keyboard';
import { placeInScroller } from './placeInScroller';
import { useLeadToFault } from './readingPlace';

/** Kept free above a field that the form jumps to. */
const MARGIN = 16;

/** Leads to the fields of a form. `track` gives the reference for the view that shows one. */
export function useFieldJump<Field extends string>() {
  const scrollRef = useRef<ScrollView>(null);
  const views = useRef<Partial<Record<Field, HostInstance | null>>>({});

  const leadToFault = useLeadToFault();

  const scrollTo = (y: number) => scrollRef.current?.scrollTo({ y, animated: true });
  // Measured once the messages stand that came with the same press: they push the fields down.
  const show = (field: Field) => {
    // It would lie over the message below the field.
    hideKeyboard();
    requestAnimationFrame(async () => {
      const view = views.current[field];
      const found = view && (await placeInScroller(view, scrollRef.current));
      if (found) scrollTo(Math.max(0, found.top - MARGIN));
    });
  };
  return {
    scrollRef,
    track: (field: Field) => (view: HostInstance | null) => {
      views.current[field] = view;
    },
    /** Only scrolls there, such as below a dialog. */
    show,
    toField(field: Field) {
      show(field);
      requestAnimationFrame(() => {
        const view = views.current[field];
        if (view) leadToFault?.(view);
      });
    },
    toTop: () => scrollTo(0),
  };
}

export type FieldJump<Field extends string> = ReturnType<typeof useFieldJump<Field>>;
