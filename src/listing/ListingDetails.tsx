import { View } from 'react-native';
import type { Category } from '@/core/records/services';
import { CategoryField, SubcategoryPicker } from './CategoryFields';
import { DeliverablesEditor } from './deliverables/DeliverablesEditor';
import type { ListingJudgement } from './listingErrors';
import type { ChangeServiceForm, ServiceForm } from './listingForm';
import { PackagesEditor } from './packages/PackagesEditor';
import type { SellerTier } from './packages/packageDrafts';
import { useServicePriceHint } from './prices/usualPrices';
import { faqErrors } from './questions/faqRules';
import { ServiceExtrasEditor } from './questions/ServiceExtrasEditor';
import { type RefusedQuestion, stillRefused } from './sending/refusedQuestion';
import { TagFields } from './tags/TagFields';
import type { useListingJump } from './useListingJump';

type ListingDetailsProps = {
  form: ServiceForm;
  change: ChangeServiceForm;
  track: ReturnType<typeof useListingJump>['track'];
  categories: { categories: readonly Category[]; loading: boolean; error: string | null };
  category: Category | null;
  onChooseCategory: (id: string) => void;
  /** Whose usual prices are told. */
  priceSubcategoryId: string | null;
  /** Offers to choose no subcategory. */
  allowNone?: boolean;
  /** Absent until the seller has tried to send or save. */
  judgement?: ListingJudgement;
  /** Whose package description must be long enough. */
  descriptionEnforced: (tier: SellerTier) => boolean;
  asksForDeliverables?: boolean;
  refusedQuestion: RefusedQuestion | null;
  testIDPrefix: string;
};

/** All of a listing that comes after its words and pictures. */
export function ListingDetails({
  form,
  change,
  track,
  categories,
  category,
  onChooseCategory,
  priceSubcategoryId,
  allowNone,
  judgement,
  descriptionEnforced,
  asksForDeliverables,
  refusedQuestion,
  testIDPrefix,
}: ListingDetailsProps) {
  const { categoryId, subcategoryId } = form;
  const errors = judgement?.errors;
  const showsErrors = judgement !== undefined;
  const priceHint = useServicePriceHint(categoryId, priceSubcategoryId);
  return (
    <>
      <View ref={track('category')}>
        <CategoryField
          categories={categories.categories}
          loading={categories.loading}
          loadError={categories.error}
          value={categoryId}
          onChoose={onChooseCategory}
          error={errors?.category}
        />
      </View>
      <View ref={track('subcategory')}>
        <SubcategoryPicker
          category={category}
          value={subcategoryId}
          change={change}
          allowNone={allowNone}
          error={errors?.subcategory}
        />
      </View>
      <View ref={track('tags')}>
        <TagFields value={form.tagsRaw} change={change} />
      </View>
      <View ref={track('packages')}>
        <PackagesEditor
          drafts={form.packages}
          change={change}
          errors={judgement?.packageErrors}
          descriptionEnforced={descriptionEnforced}
          testIDPrefix={testIDPrefix}
          priceHint={priceHint}
          categoryId={categoryId}
          subcategoryId={subcategoryId}
          track={track}
        />
      </View>
      <View ref={track('deliverables')}>
        <DeliverablesEditor
          value={form.deliverables}
          change={change}
          categorySlug={category?.slug}
          prompt={asksForDeliverables}
          testIDPrefix={testIDPrefix}
        />
      </View>
      <ServiceExtrasEditor
        toMend={track('extras')}
        questions={form.questions}
        faq={form.faq}
        change={change}
        categorySlug={category?.slug}
        subcategory={category?.subcategories.find(({ id }) => id === subcategoryId)}
        questionError={stillRefused(refusedQuestion, form.questions)}
        faqErrors={showsErrors ? faqErrors(form.faq) : undefined}
      />
    </>
  );
}
