import type { ServiceFaqEntry } from '@/core/records/services';
import { isAr, t } from '@/core/words';
import type { FaqDraft } from '../listingForm';

export const MAX_FAQ_ENTRIES = 8;
export const MAX_FAQ_CHARS = 500;

const isBlank = ({ question, answer }: FaqDraft) => !question.trim() && !answer.trim();
/** However short: "No" is an answer. */
export const isWhole = ({ question, answer }: FaqDraft) =>
  question.trim() !== '' && answer.trim() !== '';

/** By place in the form. An entry with one half stops saving; a blank one is simply left out. */
export function faqErrors(rows: readonly FaqDraft[]): Record<number, string> {
  const message = t(
    'اكتب السؤال والإجابة معاً، أو احذفهما.',
    'Write both the question and the answer, or remove them.',
  );
  return Object.fromEntries(
    rows.flatMap((row, place) => (isBlank(row) || isWhole(row) ? [] : [[place, message]])),
  );
}

/** In the language of the interface only: the seller writes in one. */
export function cleanFaq(rows: readonly FaqDraft[]): ServiceFaqEntry[] {
  return rows
    .filter(isWhole)
    .slice(0, MAX_FAQ_ENTRIES)
    .map((row) => {
      const [question, answer] = [row.question.trim(), row.answer.trim()];
      return {
        question_ar: isAr ? question : '',
        answer_ar: isAr ? answer : '',
        question_en: isAr ? '' : question,
        answer_en: isAr ? '' : answer,
      };
    });
}
