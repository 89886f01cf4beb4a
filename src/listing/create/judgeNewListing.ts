import type { Category } from '@/core/records/services';
import { listingChecklist } from '../checklist/listingChecklist';
import { checklistPackages } from '../checklist/packageContents';
import { buildDeliverables } from '../deliverables/deliverablesRules';
import type { ListingJudgement } from '../listingErrors';
import { newListingErrors, savingErrors } from '../listingErrors';
import { validatePackageDrafts } from '../packages/packageRules';
import { parseTags } from '../tags/tagRules';
import type { NewListing } from '../useNewListing';

/** What a new listing still lacks. */
export function judgeNewListing(form: NewListing, category: Category | null): ListingJudgement {
  const packageErrors = validatePackageDrafts(form.packages, () => true);
  return {
    packageErrors,
    errors: {
      ...savingErrors(form, { packageErrors, descriptionEnforced: true }),
      ...newListingErrors(form, {
        imageCount: form.images.length,
        hasSubcategories: !!category?.subcategories.length,
      }),
    },
    items: listingChecklist({
      title: form.title,
      description: form.description,
      tags: parseTags(form.tagsRaw),
      imageCount: form.images.length,
      packages: checklistPackages(form.packages),
      categorySlug: category?.slug,
      deliverables: buildDeliverables(form.deliverables, category?.slug),
      requireDeliverables: true,
    }),
  };
}
