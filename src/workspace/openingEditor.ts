import { useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { revealPart } from '@/ui/revealFocusedField';

/** From the press that opens an editor until it is drawn. */
let isOpening = false;

export function noteEditorOpens(): void {
  isOpening = true;
}

/**
 * An editor among the rows of a list comes into view as it opens: `place` is spread onto it. Its first
 * field takes the keyboard when there is no text in it yet. One that was opened earlier leaves the
 * list alone when its row is drawn again.
 */
export function useOpeningEditor(hasText: boolean) {
  const ref = useRef<View>(null);
  const [opensNow] = useState(() => isOpening);
  const isPlaced = useRef(!opensNow);
  useEffect(() => {
    isOpening = false;
  }, []);
  const onLayout = () => {
    if (!isPlaced.current) revealPart(ref);
    isPlaced.current = true;
  };
  return { place: { ref, onLayout }, autoFocus: opensNow && !hasText };
}
