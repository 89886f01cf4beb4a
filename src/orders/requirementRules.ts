import type { UploadedFile } from '@/core/records/messages';
import type { RequirementAnswer } from '@/core/records/orders';
import type { RequirementQuestion } from '@/core/records/services';
import { formatCount, t } from '@/core/words';

export const MAX_ANSWER_FILES = 5;
export const MAX_ANSWER_LENGTH = 1000;
/** Of the one field that a service without questions has. */
export const MAX_DETAILS_LENGTH = 2000;

/** What the buyer typed or chose, and uploaded, by question. */
export type RequirementDraft = { answers: string[]; files: UploadedFile[][] };

export function emptyDraft(questions: readonly RequirementQuestion[]): RequirementDraft {
  return {
    answers: questions.length > 0 ? questions.map(() => '') : [''],
    files: questions.map(() => []),
  };
}

const isEmpty = ({ answers, files }: RequirementDraft, question: number) =>
  !answers[question]?.trim() && !files[question]?.length;

/** Names the first question that has to be answered and isn't; null when all are. */
export function missingAnswer(
  questions: readonly RequirementQuestion[],
  draft: RequirementDraft,
): string | null {
  const first = questions.findIndex(({ required }, at) => required && isEmpty(draft, at));
  if (first < 0) return null;
  const number = formatCount(first + 1);
  return questions[first]?.type === 'file'
    ? t(`أرفق ملفاً للسؤال ${number}`, `Attach a file for question ${number}`)
    : t(`يرجى الإجابة عن السؤال ${number}`, `Please answer question ${number}`);
}

/** What goes to the seller: questions left open are left out. */
export function answersToSend(
  questions: readonly RequirementQuestion[],
  draft: RequirementDraft,
): RequirementAnswer[] {
  const asked =
    questions.length > 0
      ? questions.map(({ question }) => question)
      : [t('معلومات إضافيّة', 'Additional info')];
  return asked.flatMap((question, at) => {
    if (isEmpty(draft, at)) return [];
    const files = (draft.files[at] ?? []).map(({ url, filename, mime_type, size_bytes }) => ({
      url,
      filename,
      mime_type,
      size_bytes,
    }));
    const answer = draft.answers[at]?.trim() ?? '';
    return [{ question, answer, ...(files.length > 0 && { files }) }];
  });
}
