import { useEffect, useRef, useState } from 'react';

// biome-ignore lint/suspicious/noExplicitAny: each action keeps its own arguments
type Actions = Record<string, (...given: any[]) => unknown>;

/**
 * The same functions at every drawing, which do what the latest ones would: of a large form only the
 * field that is typed in is drawn anew.
 */
export function useStableActions<A extends Actions>(latest: A): A {
  const current = useRef(latest);
  useEffect(() => {
    current.current = latest;
  });
  const [stable] = useState(() => {
    const names = Object.keys(latest);
    const call =
      (name: string) =>
      (...given: unknown[]) =>
        current.current[name]?.(...given);
    return Object.fromEntries(names.map((name) => [name, call(name)])) as A;
  });
  return stable;
}

export function useStable<A>(action: (argument: A) => void): (argument: A) => void {
  return useStableActions({ action }).action;
}
