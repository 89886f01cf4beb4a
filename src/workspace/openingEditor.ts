import { useRef, useState } from 'react';
import type { View } from 'react-native';
import { revealPart } from '@/ui/revealFocusedField';

/**
 * An editor among the rows of a list comes into view as it opens, also when it is found again after
 * another screen: `place` is spread onto it. Its first field takes the keyboard only when there is no
 * text in it yet.
 */
export function useOpeningEditor(hasText: boolean) {
  const ref = useRef<View>(null);
  const isPlaced = useRef(false);
  const [autoFocus] = useState(!hasText);
  const onLayout = () => {
    if (!isPlaced.current) revealPart(ref);
    isPlaced.current = true;
  };
  return { place: { ref, onLayout }, autoFocus };
}
