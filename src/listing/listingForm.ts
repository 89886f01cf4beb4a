import type { RequirementQuestion } from '@/core/records/services';
import { type DeliverablesDraft, emptyDeliverablesDraft } from './deliverables/deliverablesDraft';
import { initialPackageDrafts, type PackageDrafts } from './packages/packageDrafts';

/** A question for the buyer. A saved one keeps its kind and choices when it is reworded. */
export type QuestionDraft = { text: string; saved?: RequirementQuestion };

/** In the language of the interface. */
export type FaqDraft = { question: string; answer: string };

/** A listing as its seller writes it, new or saved. Texts stay exactly as typed. */
export type ServiceForm = {
  title: string;
  description: string;
  categoryId: string | null;
  subcategoryId: string | null;
  /** Joined by ", ". */
  tagsRaw: string;
  packages: PackageDrafts;
  deliverables: DeliverablesDraft;
  questions: QuestionDraft[];
  faq: FaqDraft[];
};

export const emptyServiceForm = (): ServiceForm => ({
  title: '',
  description: '',
  categoryId: null,
  subcategoryId: null,
  tagsRaw: '',
  packages: initialPackageDrafts(),
  deliverables: emptyDeliverablesDraft(),
  questions: [],
  faq: [],
});

/**
 * How every section writes: its own fields, or a function of what the form holds by then. It is the
 * same function from one drawing to the next, so that typing in one section redraws no other.
 */
export type ChangeServiceForm = (
  news: Partial<ServiceForm> | ((now: ServiceForm) => Partial<ServiceForm>),
) => void;
