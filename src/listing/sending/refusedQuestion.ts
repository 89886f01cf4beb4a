import { errorAnswer } from '@/core/api/errorBody';
import type { QuestionDraft } from '../listingForm';
import {
  formRowOfSentQuestion,
  type RejectedQuestion,
  rejectedRequirementQuestion,
} from '../questions/questionRules';

/** A question for buyers that the server refused, with its words at that time. */
export type RefusedQuestion = RejectedQuestion & { text: string };

export function refusedQuestionOf(
  failure: unknown,
  rows: readonly QuestionDraft[],
): RefusedQuestion | null {
  const refused = rejectedRequirementQuestion(errorAnswer(failure)?.body.detail);
  if (!refused) return null;
  const index = formRowOfSentQuestion(rows, refused.index);
  return { ...refused, index, text: rows[index]?.text ?? '' };
}

/** Until it is reworded or taken out. */
export const stillRefused = (
  refused: RefusedQuestion | null,
  rows: readonly QuestionDraft[],
): RejectedQuestion | null =>
  refused && rows[refused.index]?.text === refused.text ? refused : null;
