import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTabVisible } from '@/core/tabPlace';
import { tell } from '@/ui/tellDone';

/** A press on "Check again", until its answer has been told. */
export function useAskedCheck() {
  const [step, setStep] = useState<'none' | 'asked' | 'answered'>('none');
  return {
    isAnswered: step === 'answered',
    begin: () => setStep('asked'),
    heedAnswer: () => setStep((now) => (now === 'asked' ? 'answered' : now)),
    end: () => setStep('none'),
  };
}

/**
 * For who can't see the order's state change while a payment is awaited: a screen reader says the new
 * one, and after a check that they asked for also the old one.
 */
export function useToldPayment(
  state: string,
  isAwaited: boolean,
  { isAnswered, end }: ReturnType<typeof useAskedCheck>,
): void {
  const visible = useTabVisible();
  const latest = useRef({ state, isAwaited });
  const endCheck = useEffectEvent(end);
  useEffect(() => {
    const before = latest.current;
    latest.current = { state, isAwaited };
    const isNew = before.isAwaited && before.state !== state;
    if (!isNew && !isAnswered) return;
    endCheck();
    if (visible) tell(state);
  }, [state, isAwaited, isAnswered, visible]);
}
