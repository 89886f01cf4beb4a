import { t } from '@/core/words';
import { alert } from '@/device/alerts';

export type Question = {
  title: string;
  message?: string;
  /** Leaves everything as it is; "Cancel" unless told otherwise. */
  no?: string;
  yes: string;
  danger?: boolean;
  /** A tap beside it means no. */
  dismissible?: boolean;
};

/** Asks a question with two answers, such as before a step that can't be taken back. */
export function isConfirmed({ title, message, no, yes, ...how }: Question): Promise<boolean> {
  return new Promise((answer) =>
    alert({
      title,
      message,
      dismissible: how.dismissible,
      onDismiss: () => answer(false),
      buttons: [
        { text: no ?? t('إلغاء', 'Cancel'), style: 'cancel', onPress: () => answer(false) },
        {
          text: yes,
          style: how.danger ? 'destructive' : 'default',
          onPress: () => answer(true),
        },
      ],
    }),
  );
}

/** Before a form closes whose text is then lost. */
export const askToDiscard = (question: Pick<Question, 'title' | 'message'>): Promise<boolean> =>
  isConfirmed({
    ...question,
    no: t('متابعة التعديل', 'Keep editing'),
    yes: t('تجاهل', 'Discard'),
    danger: true,
  });

/** The same for what was changed in something that stays as it was. */
export const mayGiveUp = async (isChanged: boolean): Promise<boolean> =>
  !isChanged ||
  askToDiscard({
    title: t('تجاهل التعديلات؟', 'Discard changes?'),
    message: t('سيتم فقدان التعديلات غير المحفوظة.', 'Unsaved changes will be lost.'),
  });
