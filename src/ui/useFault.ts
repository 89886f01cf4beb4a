import { useEffect, useRef, useState } from 'react';
import { tell } from './tellDone';

/**
 * Why something was refused or failed, in the words of a note. Where the same words stand already, a
 * screen reader would hear nothing of another try.
 */
export function useFault() {
  const [fault, setFault] = useState<string | null>(null);
  const shown = useRef(fault);
  useEffect(() => {
    shown.current = fault;
  });
  const tellFault = (words: string | null) => {
    if (words && words === shown.current) tell(words);
    setFault(words);
  };
  return [fault, tellFault, shown] as const;
}
