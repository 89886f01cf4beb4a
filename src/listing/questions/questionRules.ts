import type { RequirementQuestion } from '@/core/records/services';
import { t } from '@/core/words';
import type { QuestionDraft } from '../listingForm';
import { plainQuestion, questionKind } from './questionTemplates';

export const MAX_REQUIREMENT_QUESTIONS = 5;
export const MAX_REQUIREMENT_QUESTION_CHARS = 300;
/** What is shorter, without the blanks around, is not yet written. */
const WRITTEN_MIN_CHARS = 3;

export const isWritten = ({ text }: QuestionDraft) => text.trim().length >= WRITTEN_MIN_CHARS;

/** Whole characters only: none is cut in two. */
export const capRequirementQuestion = (text: string): string =>
  text.length <= MAX_REQUIREMENT_QUESTION_CHARS
    ? text
    : [...text].slice(0, MAX_REQUIREMENT_QUESTION_CHARS).join('');

// ---- Ready-made questions ----

/** Puts those in that are not there yet: first into empty rows, then below, as long as there is room. */
export function appendTemplateTexts(
  rows: readonly QuestionDraft[],
  template: readonly RequirementQuestion[],
): QuestionDraft[] {
  const filled = [...rows];
  const present = new Set(rows.map(({ text }) => plainQuestion(text)));
  for (const { question } of template) {
    if (filled.length >= MAX_REQUIREMENT_QUESTIONS) break;
    if (present.has(plainQuestion(question))) continue;
    const empty = filled.findIndex(({ text }) => !text.trim());
    filled[empty < 0 ? filled.length : empty] = { text: capRequirementQuestion(question) };
    present.add(plainQuestion(question));
  }
  return filled;
}

export const templateAddsSomething = (
  rows: readonly QuestionDraft[],
  template: readonly RequirementQuestion[],
): boolean => appendTemplateTexts(rows, template).some((row, place) => row !== rows[place]);

// ---- To the server and back ----

export function cleanRequirementQuestions(rows: readonly QuestionDraft[]): RequirementQuestion[] {
  return rows
    .filter(isWritten)
    .slice(0, MAX_REQUIREMENT_QUESTIONS)
    .map(({ text, saved }) => {
      const question = text.trim();
      if (question === saved?.question.trim()) return saved;
      return { ...(saved ?? questionKind(question)), question: capRequirementQuestion(question) };
    });
}

export type RejectedQuestion = { index: number; message: string };

/** Which of the questions sent the server refused, and why; null when it was something else. */
export function rejectedRequirementQuestion(detail: unknown): RejectedQuestion | null {
  if (!Array.isArray(detail)) return null;
  for (const entry of detail as ({ loc?: unknown; msg?: string; msg_ar?: string } | null)[]) {
    const [, field, index] = Array.isArray(entry?.loc) ? entry.loc : [];
    if (field !== 'requirement_questions' || typeof index !== 'number') continue;
    const english = entry?.msg ?? '';
    return { index, message: t(entry?.msg_ar ?? english, english) };
  }
  return null;
}

/** Rows that were not sent don't count on the way back. */
export function formRowOfSentQuestion(rows: readonly QuestionDraft[], sentIndex: number): number {
  const sent = [...rows.keys()].filter((place) => isWritten(rows[place]!));
  return sent[sentIndex] ?? sentIndex;
}
