import type { ReactNode } from 'react';
import type { Insets } from './insets';
import { deviceSwitch } from './sandboxBuild';

export function InsetsProvider({ children }: { children: ReactNode }) {
  return children;
}

/** The browser keeps the page clear of a phone's bars by itself. */
export function useInsets(): Insets {
  return { top: 0, bottom: 0, left: 0, right: 0, ...deviceSwitch().insets };
}
