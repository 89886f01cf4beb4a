import type { Category, Service } from '@/core/records/services';
import { type ChecklistItem, listingChecklist } from '../checklist/listingChecklist';
import { checklistPackages } from '../checklist/packageContents';
import { buildDeliverables } from '../deliverables/deliverablesRules';
import { type ListingJudgement, savingErrors } from '../listingErrors';
import { packageDraftsDiffer } from '../packages/packageDrafts';
import { packageDescriptionChanged } from '../packages/packagePayload';
import { validatePackageDrafts } from '../packages/packageRules';
import { parseTags } from '../tags/tagRules';
import { categoryOf, descriptionChanged, type ServiceEditForm } from './savedListing';

type Edited = {
  service: Service;
  form: ServiceEditForm;
  /** The form as the server has it. */
  saved: ServiceEditForm;
  categories: readonly Category[];
};

/** What keeps the changes of a saved listing back: texts that nobody touched may stay as short as they are. */
export function judgeEdits(edited: Edited): ListingJudgement {
  const { service, form, saved } = edited;
  const packageErrors = validatePackageDrafts(form.packages, (tier) =>
    packageDescriptionChanged(tier, form.packages[tier], service.packages),
  );
  return {
    packageErrors,
    errors: savingErrors(form, {
      packageErrors,
      descriptionEnforced: descriptionChanged(form, saved),
    }),
    items: editListingChecklist(edited),
  };
}

function editListingChecklist({ service, form, saved, categories }: Edited): ChecklistItem[] {
  const { status } = service;
  if (status === 'pending_review' || status === 'rejected') return [];
  const live = status === 'active' || status === 'paused';
  const slug = categoryOf(categories, form.categoryId)?.slug;
  return listingChecklist({
    title: form.title,
    description: form.description,
    tags: parseTags(form.tagsRaw),
    imageCount: service.images?.length ?? 0,
    packages: checklistPackages(form.packages),
    categorySlug: slug,
    deliverables: buildDeliverables(form.deliverables, slug),
    requireDeliverables: status === 'draft' && !service.submitted_for_review_at,
    live,
    changed: live
      ? {
          description: descriptionChanged(form, saved),
          packages: packageDraftsDiffer(form.packages, saved.packages),
        }
      : undefined,
  });
}
