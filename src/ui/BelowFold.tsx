import { type ReactNode, useDeferredValue } from 'react';

/**
 * For the part of a page that nobody sees before scrolling: it is drawn right after the first
 * frame, so that the tap which opened the page is answered sooner.
 */
export function BelowFold({ children }: { children: ReactNode }) {
  const firstFrameStands = useDeferredValue(true, false);
  return firstFrameStands ? children : null;
}
