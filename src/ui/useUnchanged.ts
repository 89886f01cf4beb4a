import { useState } from 'react';
import { keepUnchanged } from '@/core/reads/keepUnchanged';

/** For plain records that are worked out anew at each drawing: the same object while it says the same. */
export function useUnchanged<T>(fresh: T): T {
  const [held, setHeld] = useState(fresh);
  const value = keepUnchanged(held, fresh);
  if (value !== held) setHeld(value);
  return value;
}
