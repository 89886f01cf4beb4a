import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { View } from 'react-native';
import { isWritten } from '@/shell/state/useKeptForm';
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

/** An editor that was left as it opened must not keep the others closed at the next visit. */
export function useCloseUntouched(form: string, close: () => void) {
  const closeUntouched = useEffectEvent(() => {
    if (!isWritten(form)) close();
  });
  useEffect(() => closeUntouched(), []);
}
