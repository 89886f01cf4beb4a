import type { ComponentType } from 'react';

/** The page of all widgets exists in the browser only. */
export function galleryRoot(): ComponentType | null {
  return null;
}
