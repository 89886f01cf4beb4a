import { type ReactNode, useLayoutEffect, useState, useSyncExternalStore } from 'react';

/**
 * One notice above everything, sheets included. On a phone each sheet is a window of its own that
 * covers the app: so every window has a place for the notice, and the topmost one shows it.
 */
type Place = object;

let places: readonly Place[] = [];
let notice: ReactNode = null;
const listeners = new Set<() => void>();

function change(next: { places?: readonly Place[]; notice?: ReactNode }): void {
  if (next.places) places = next.places;
  if ('notice' in next) notice = next.notice;
  for (const listener of [...listeners]) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Null takes it away. */
export function setTopNotice(node: ReactNode): void {
  change({ notice: node });
}

/** Goes last into the app's root and into each window above it. */
export function TopNoticePlace() {
  const [place] = useState<Place>(() => ({}));
  useLayoutEffect(() => {
    change({ places: [...places, place] });
    return () => change({ places: places.filter((one) => one !== place) });
  }, [place]);
  return useSyncExternalStore(subscribe, () => (places.at(-1) === place ? notice : null));
}
