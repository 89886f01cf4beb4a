import { useBackNavigation, useHardwareBackGuard } from '@/core/tabPlace';
import { askToDiscard } from '@/ui/isConfirmed';
import type { useSubmission } from './useSubmission';

type Leaving = {
  hasChanges: boolean;
  submission: Pick<ReturnType<typeof useSubmission>, 'sent' | 'sending' | 'callOff'>;
  discard: () => void;
  question: { title: string; message: string };
};

/** The way back, which asks before anything is lost. */
export function useLeaveForm({
  hasChanges,
  submission: { sent, sending, callOff },
  discard,
  question,
}: Leaving): () => void {
  const close = useBackNavigation();
  const hasToAsk = hasChanges && sent === null;
  const leave = async () => {
    // What is on its way goes on without its form.
    if (sending) return close();
    if (hasToAsk) {
      callOff();
      if (!(await askToDiscard(question))) return;
    }
    discard();
    close();
  };
  useHardwareBackGuard(hasToAsk, leave);
  return leave;
}
