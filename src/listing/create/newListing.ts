import type { ServiceFields } from '@/core/api/servicesApi';
import { buildDeliverables } from '../deliverables/deliverablesRules';
import { packageDraftsTouched } from '../packages/packageDrafts';
import { buildCreatePackages } from '../packages/packagePayload';
import { cleanFaq } from '../questions/faqRules';
import { cleanRequirementQuestions } from '../questions/questionRules';
import { parseTags } from '../tags/tagRules';
import { stripFormHint } from '../titleRules';
import type { NewListing } from '../useNewListing';

/** There is something in it that its writer would miss. */
export const isBegun = (form: NewListing): boolean =>
  [form.title, form.description, form.tagsRaw].some((text) => text !== '') ||
  form.categoryId !== null ||
  form.images.length > 0 ||
  packageDraftsTouched(form.packages) ||
  form.questions.some(({ text }) => text.trim()) ||
  form.faq.some(({ question, answer }) => question.trim() || answer.trim()) ||
  buildDeliverables(form.deliverables, null) !== null;

export const createBody = (form: NewListing, categorySlug?: string): ServiceFields => ({
  title: stripFormHint(form.title),
  description: form.description.trim(),
  category_id: form.categoryId ?? undefined,
  subcategory_id: form.subcategoryId,
  tags: parseTags(form.tagsRaw),
  packages: buildCreatePackages(form.packages),
  requirement_questions: cleanRequirementQuestions(form.questions),
  faq: cleanFaq(form.faq),
  deliverables: buildDeliverables(form.deliverables, categorySlug),
});
