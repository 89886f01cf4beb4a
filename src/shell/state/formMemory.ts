import { useEffect, useRef, useState } from 'react';

const keptForms = new Map<string, unknown>();

/** At sign-out nobody's unsaved input may stay behind. */
export function forgetKeptForms(): void {
  keptForms.clear();
}

/**
 * The state of a form that outlives its screen: only the top screen of a stack is mounted, so a
 * link or a second tap would lose what was typed. `discard` forgets it, after saving or on
 * purpose.
 */
export function useKeptForm<T>(key: string, initial: T | (() => T)) {
  const [form, setForm] = useState<T>(() => {
    if (keptForms.has(key)) return keptForms.get(key) as T;
    return initial instanceof Function ? initial() : initial;
  });
  const changed = useRef(false);
  useEffect(() => {
    if (changed.current) keptForms.set(key, form);
  }, [key, form]);
  const change = (next: T | ((held: T) => T)) => {
    changed.current = true;
    setForm(next);
  };
  const discard = () => {
    changed.current = false;
    keptForms.delete(key);
  };
  return [form, change, discard] as const;
}
