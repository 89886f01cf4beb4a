import { useEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

export type RowFocus = ReturnType<typeof useRowFocus>;

/** Puts the cursor into one of several rows of fields, also into one that is not drawn yet. */
export function useRowFocus() {
  const fields = useRef(new Map<number, TextInput>());
  const [wanted, setWanted] = useState<{ place: number }>();
  useEffect(() => {
    if (wanted) fields.current.get(wanted.place)?.focus();
  }, [wanted]);

  return {
    fieldAt: (place: number) => (field: TextInput | null) => {
      if (field) fields.current.set(place, field);
      else fields.current.delete(place);
    },
    focus: (place: number) => setWanted({ place }),
  };
}
