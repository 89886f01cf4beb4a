import type { ServiceFields } from '@/core/api/servicesApi';
import type {
  Category,
  RequirementQuestion,
  Service,
  ServiceFaqEntry,
} from '@/core/records/services';
import { isAr } from '@/core/words';
import { lastCategoryMoveAt } from '@/ui/moderationWords';
import { deliverablesDraftsDiffer } from '../deliverables/deliverablesDraft';
import { deliverablesEdit, draftFromDeliverables } from '../deliverables/deliverablesRules';
import type { FaqDraft, QuestionDraft, ServiceForm } from '../listingForm';
import { packageDraftsDiffer } from '../packages/packageDrafts';
import { buildPackageEdits, draftsFromPackages } from '../packages/packagePayload';
import { cleanFaq, isWhole } from '../questions/faqRules';
import { cleanRequirementQuestions, isWritten } from '../questions/questionRules';
import { parseTags } from '../tags/tagRules';
import { stripFormHint } from '../titleRules';

/** A saved listing in the form, and the way back: only what was changed goes to the server. */
export type ServiceEditForm = ServiceForm & {
  /** Reviewers move listings to another category: the last move when this one was chosen. */
  categoryMoveSeen: string | null;
};

type Categories = readonly Category[];

export const categoryOf = (categories: Categories, id: string | null | undefined) =>
  categories.find((category) => category.id === id) ?? null;

export function serviceToForm(service: Service, categories: Categories): ServiceEditForm {
  return {
    title: service.title,
    description: service.description,
    categoryId: service.category_id ?? null,
    subcategoryId: service.subcategory_id ?? null,
    tagsRaw: (service.tags ?? []).join(', '),
    packages: draftsFromPackages(service.packages),
    deliverables: draftFromDeliverables(
      service.deliverables,
      categoryOf(categories, service.category_id)?.slug,
    ),
    questions: questionsFromService(service),
    faq: faqDraftsFromService(service),
    categoryMoveSeen: lastCategoryMoveAt(service.review_history),
  };
}

const questionsFromService = (service: Service): QuestionDraft[] =>
  (service.requirement_questions ?? []).map((saved) => ({ text: saved.question, saved }));

const faqDraftsFromService = (service: Service): FaqDraft[] => (service.faq ?? []).map(faqText);

/** In the interface's language, or in the other one where that is all there is. */
const faqText = (entry: ServiceFaqEntry): FaqDraft => ({
  question: (isAr && entry.question_ar) || entry.question_en || entry.question_ar || '',
  answer: (isAr && entry.answer_ar) || entry.answer_en || entry.answer_ar || '',
});

// ---- What was changed ----

const sameTexts = (one: readonly string[], other: readonly string[]) =>
  one.length === other.length && one.every((text, place) => text.trim() === other[place]?.trim());

const questionsChanged = (one: readonly QuestionDraft[], other: readonly QuestionDraft[]) =>
  !sameTexts(
    one.map(({ text }) => text),
    other.map(({ text }) => text),
  );

const faqChanged = (one: readonly FaqDraft[], other: readonly FaqDraft[]) =>
  !sameTexts(one.flatMap(faqTexts), other.flatMap(faqTexts));
const faqTexts = ({ question, answer }: FaqDraft) => [question, answer];

export const descriptionChanged = (form: ServiceForm, saved: ServiceForm) =>
  form.description.trim() !== saved.description.trim();

/** There is something to save. */
export function formsDiffer(form: ServiceForm, saved: ServiceForm): boolean {
  const plain = ['title', 'description', 'categoryId', 'subcategoryId', 'tagsRaw'] as const;
  return (
    plain.some((field) => form[field] !== saved[field]) ||
    packageDraftsDiffer(form.packages, saved.packages) ||
    deliverablesDraftsDiffer(form.deliverables, saved.deliverables) ||
    questionsChanged(form.questions, saved.questions) ||
    faqChanged(form.faq, saved.faq)
  );
}

// ---- To the server ----

/** What always goes along, and each list only when it was changed. */
export function editPayload(
  form: ServiceEditForm,
  service: Service,
  categories: Categories,
): ServiceFields {
  const saved = serviceToForm(service, categories);
  const category_id = form.categoryId ?? service.category_id;
  return {
    title: stripFormHint(form.title),
    description: descriptionChanged(form, saved) ? form.description.trim() : service.description,
    ...(category_id && { category_id }),
    subcategory_id: form.subcategoryId,
    category_move_seen: form.categoryMoveSeen,
    tags: parseTags(form.tagsRaw),
    ...buildPackageEdits(form.packages, service.packages),
    ...deliverablesEdit(form.deliverables, categoryOf(categories, form.categoryId)?.slug, {
      deliverables: service.deliverables,
      categorySlug: categoryOf(categories, service.category_id)?.slug,
    }),
    ...(questionsChanged(form.questions, saved.questions) && {
      requirement_questions: questionsToSend(form.questions, service.requirement_questions ?? []),
    }),
    ...(faqChanged(form.faq, saved.faq) && { faq: faqToSend(form.faq, service.faq ?? []) }),
  };
}

/** One that was taken out and written again is the saved one, with its kind and choices. */
function questionsToSend(rows: readonly QuestionDraft[], saved: readonly RequirementQuestion[]) {
  const known = new Map(saved.map((one) => [one.question.trim(), one]));
  return cleanRequirementQuestions(rows).map((one) => known.get(one.question) ?? one);
}

/** An entry that the seller left alone goes back with both its languages. */
function faqToSend(rows: readonly FaqDraft[], saved: readonly ServiceFaqEntry[]) {
  const key = (entry: ServiceFaqEntry) =>
    faqTexts(faqText(entry))
      .map((text) => text.trim())
      .join('\0');
  const known = new Map(saved.map((entry) => [key(entry), entry]));
  return cleanFaq(rows).map((entry) => known.get(key(entry)) ?? entry);
}

/** Whether the server holds the form already, as after a save whose answer was lost. */
export function isSaved(form: ServiceEditForm, service: Service, categories: Categories): boolean {
  // Rows that are not written yet never reach the server.
  const written = {
    ...form,
    questions: form.questions.filter(isWritten),
    faq: form.faq.filter(isWhole),
  };
  const { title, description, category_id, subcategory_id, category_move_seen, tags, ...lists } =
    editPayload(written, service, categories);
  // The reviewers' last move wins over a choice that didn't know of it.
  const isMoved = category_move_seen !== lastCategoryMoveAt(service.review_history);
  const isSameCategory =
    category_id === service.category_id && subcategory_id === (service.subcategory_id ?? null);
  return (
    Object.keys(lists).length === 0 &&
    sameTexts([title!, description!], [service.title, service.description]) &&
    sameTexts([...tags!].sort(), [...(service.tags ?? [])].sort()) &&
    (isMoved || isSameCategory)
  );
}
