import type { HostInstance } from 'react-native';
import type { Subcategory } from '@/core/records/services';
import type { ChangeServiceForm, FaqDraft, QuestionDraft } from '../listingForm';
import { FaqEditor } from './FaqEditor';
import { QuestionsEditor } from './QuestionsEditor';
import type { RejectedQuestion } from './questionRules';

type ServiceExtrasEditorProps = {
  questions: readonly QuestionDraft[];
  faq: readonly FaqDraft[];
  change: ChangeServiceForm;
  /** Without it there are no ready-made questions. */
  categorySlug?: string;
  subcategory?: Subcategory | null;
  /** A question that the server refused, by its row. */
  questionError?: RejectedQuestion | null;
  /** What is wrong with entries, by their row. */
  faqErrors?: Record<number, string>;
  /** Hears where the first half-written entry lies. */
  toMend: (view: HostInstance | null) => void;
};

/** What the seller asks buyers, and what buyers ask the seller. */
export function ServiceExtrasEditor({
  questions,
  faq,
  change,
  categorySlug,
  subcategory,
  questionError,
  faqErrors,
  toMend,
}: ServiceExtrasEditorProps) {
  return (
    <>
      <QuestionsEditor
        questions={questions}
        change={change}
        categorySlug={categorySlug}
        subcategory={subcategory}
        error={questionError}
      />
      <FaqEditor faq={faq} change={change} errors={faqErrors} toMend={toMend} />
    </>
  );
}
