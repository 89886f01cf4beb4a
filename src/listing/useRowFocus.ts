import { useEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useInFront } from '@/core/tabPlace';

export type RowFocus = ReturnType<typeof useRowFocus>;

/** Puts the cursor into one of several rows of fields, also into one that is not drawn yet. */
export function useRowFocus() {
  const fields = useRef(new Map<number, TextInput>());
  const [wanted, setWanted] = useState<{ place: number }>();
  const inFront = useInFront();
  useEffect(() => {
    // A field below another screen would bring up the keyboard there.
    if (wanted && inFront()) fields.current.get(wanted.place)?.focus();
  }, [wanted, inFront]);

  return {
    fieldAt: (place: number) => (field: TextInput | null) => {
      if (field) fields.current.set(place, field);
      else fields.current.delete(place);
    },
    focus: (place: number) => setWanted({ place }),
  };
}
