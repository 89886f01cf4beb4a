import { getApiError } from '@/core/api/errors';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import type { QuestionDraft } from '../listingForm';
import { noteWork } from './listingWork';
import { refusedQuestionOf } from './refusedQuestion';

/** Once the seller has read why, a refused question is marked in its row, and can be mended there. */
export function tellNotSaved(
  listing: string,
  failure: unknown,
  questions: readonly QuestionDraft[],
): void {
  const message = getApiError(failure);
  const refusedQuestion = refusedQuestionOf(failure, questions);
  noteWork(listing, { failure: message });
  alert({
    title: t('لم يتم الحفظ', 'Not saved'),
    message,
    buttons: [{ text: t('حسناً', 'OK'), onPress: () => noteWork(listing, { refusedQuestion }) }],
  });
}
