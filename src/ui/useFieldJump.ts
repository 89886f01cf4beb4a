import { useRef } from 'react';
import type { HostInstance, ScrollView } from 'react-native';
import { placeInScroller } from './placeInScroller';

/** Kept free above a field that the form jumps to. */
const MARGIN = 16;

/** Scrolls a form to a field. `track` gives the reference for the view that shows it. */
export function useFieldJump<Field extends string>() {
  const scrollRef = useRef<ScrollView>(null);
  const views = useRef<Partial<Record<Field, HostInstance | null>>>({});

  const scrollTo = (y: number) => scrollRef.current?.scrollTo({ y, animated: true });
  return {
    scrollRef,
    track: (field: Field) => (view: HostInstance | null) => {
      views.current[field] = view;
    },
    // Measured once the messages stand that came with the same press: they push the fields down.
    toField: (field: Field) =>
      requestAnimationFrame(async () => {
        const view = views.current[field];
        const found = view && (await placeInScroller(view, scrollRef.current));
        if (found) scrollTo(Math.max(0, found.top - MARGIN));
      }),
    toTop: () => scrollTo(0),
  };
}

export type FieldJump<Field extends string> = ReturnType<typeof useFieldJump<Field>>;
