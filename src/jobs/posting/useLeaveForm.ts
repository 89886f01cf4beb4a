import { useBackNavigation, useHardwareBackGuard } from '@/core/tabPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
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
  const discardAndClose = () => {
    discard();
    close();
  };
  const leave = () => {
    // What is on its way goes on without its form.
    if (sending) return close();
    if (!hasToAsk) return discardAndClose();
    callOff();
    alert({
      ...question,
      buttons: [
        { text: t('متابعة التعديل', 'Keep editing'), style: 'cancel' },
        { text: t('تجاهل', 'Discard'), style: 'destructive', onPress: discardAndClose },
      ],
    });
  };
  useHardwareBackGuard(hasToAsk, leave);
  return leave;
}
