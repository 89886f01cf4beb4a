import { useState } from 'react';
import type { PushedScreen } from '@/core/pushedScreens';

type Stack = readonly PushedScreen[];
/** Depths in the tab's stack, rising; 0 is the tab's own screen. */
type Drawn = { stack: Stack; depths: number[] };

/** A service page takes up to 3 MB, without its pictures, which a phone lets go of meanwhile. */
const KEPT_BELOW = 8;

/**
 * The top is always drawn; the tab's own screen and those right below the top stay if they were,
 * also where one between them has gone.
 */
export function drawnScreens(before: Drawn | null, stack: Stack): Drawn {
  const top = stack.length;
  const wasDrawn = new Set(before?.depths.map((depth) => before.stack[depth - 1]));
  const isDrawn = (depth: number) =>
    depth === top || ((depth === 0 || depth >= top - KEPT_BELOW) && wasDrawn.has(stack[depth - 1]));
  return { stack, depths: [...Array(top + 1).keys()].filter(isDrawn) };
}

export function useDrawnScreens(stack: Stack): number[] {
  const [drawn, setDrawn] = useState(() => drawnScreens(null, stack));
  if (drawn.stack === stack) return drawn.depths;
  const next = drawnScreens(drawn, stack);
  setDrawn(next);
  return next.depths;
}
