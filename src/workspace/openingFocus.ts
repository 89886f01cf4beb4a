import { useEffect, useState } from 'react';
import { revealFocusedField } from '@/ui/revealFocusedField';

/**
 * Whether the first field of an editor takes the keyboard as it opens, which brings it into view. An
 * editor that is found again with text in it does not.
 */
export function useOpeningFocus(hasText: boolean): boolean {
  const [isFresh] = useState(!hasText);
  useEffect(() => {
    if (isFresh) revealFocusedField();
  }, [isFresh]);
  return isFresh;
}
