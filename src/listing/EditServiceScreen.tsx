import { View } from 'react-native';
import type { Category, Service } from '@/core/records/services';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { useAllCategories } from '@/discover/browse/useCategories';
import { BelowFold } from '@/ui/BelowFold';
import { EmptyState } from '@/ui/EmptyState';
import { ErrorNote } from '@/ui/ErrorNote';
import { saveAndResubmitLabel } from '@/ui/moderationWords';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { ListingChecklist } from './checklist/ListingChecklist';
import { ListingProgressStrip } from './checklist/ListingProgressStrip';
import { failingHard } from './checklist/listingChecklist';
import { showDeliverablesPrompt } from './deliverables/deliverablesRules';
import { EditActions } from './edit/EditActions';
import { PendingEditBanner } from './edit/PendingEditBanner';
import { RejectedListing } from './edit/RejectedListing';
import { ReviewState } from './edit/ReviewState';
import { RevisionRequest } from './edit/RevisionRequest';
import { type ReviewStage, reviewStage } from './edit/reviewStage';
import { descriptionChanged } from './edit/savedListing';
import { tellImageAdded } from './edit/tellImageAdded';
import { useServiceEditor } from './edit/useServiceEditor';
import { ServiceImagesPanel } from './images/ServiceImagesPanel';
import { ListingDetails } from './ListingDetails';
import { ListingPage } from './ListingPage';
import { useOwnService } from './ownService';
import { packageDescriptionChanged } from './packages/packagePayload';
import { PrecheckSheet } from './precheck/PrecheckSheet';
import { ListingTexts } from './TextFields';
import { useToFix } from './toFix';

export function EditServiceScreen({ serviceId }: { serviceId: string }) {
  const { value: service, error } = useOwnService(serviceId);
  const { categories, error: categoriesError } = useAllCategories();

  if (!service || categories.length === 0) {
    const isMissing = service === null;
    const message = isMissing
      ? t('لم يتم العثور على الخدمة.', 'Service not found.')
      : (error ?? categoriesError);
    return <LoadingPage message={message} />;
  }
  const stage = reviewStage(service);
  return stage.isRejected ? (
    <RejectedListing service={service} />
  ) : (
    <ServiceEditor service={service} stage={stage} categories={categories} />
  );
}

/** A listing that could not be loaded comes by itself when the line is back. */
function LoadingPage({ message }: { message: string | null }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.page}>
      <ScreenHeader title={t('تعديل الخدمة', 'Edit service')} onBack={useBackNavigation()} />
      {message ? (
        <EmptyState
          icon="alert"
          tone="error"
          title={t('تعذّر تحميل الخدمة', 'Could not load service')}
          body={message}
        />
      ) : (
        <Spinner fillsPage />
      )}
    </View>
  );
}

type ServiceEditorProps = {
  service: Service;
  stage: ReviewStage;
  categories: readonly Category[];
};

function ServiceEditor({ service, stage, categories }: ServiceEditorProps) {
  const styles = useThemedStyles(makeStyles);
  const editor = useServiceEditor(service, categories);
  const { form, saved, change, judgement, showsErrors, work, jumper } = editor;
  const { track } = jumper;
  const toFix = useToFix(service.id);
  const showsToFix = stage.canSend && toFix.length > 0;
  const showsStrip = stage.canSend || failingHard(judgement.items).length > 0;
  const errors = showsErrors ? judgement.errors : {};
  const isSameCategory = form.categoryId === saved.categoryId;
  return (
    <>
      <ListingPage
        title={t('تعديل الخدمة', 'Edit service')}
        onBack={editor.leave}
        strip={
          showsStrip && (
            <ListingProgressStrip items={judgement.items} onJump={editor.jumpToMissing} />
          )
        }
        scroller={jumper.scrollRef}
      >
        <View style={styles.head}>
          {stage.isRevision && <RevisionRequest service={service} overdue={stage.isOverdue} />}
          {stage.pendingEdit && (
            <PendingEditBanner
              pendingEdit={stage.pendingEdit}
              listingActive={service.status === 'active'}
              onDiscard={editor.discardPendingEdit}
              discarding={work.doing === 'discard'}
              busy={work.doing !== null}
            />
          )}
          {showsToFix && <ListingChecklist items={judgement.items} toFix={toFix} />}
          {work.failure && <ErrorNote message={work.failure} />}
          <ReviewState service={service} stage={stage} />
        </View>
        <View ref={track('images')}>
          <ServiceImagesPanel
            service={service}
            onImageAdded={tellImageAdded}
            nextStepLabel={stage.canSend ? saveAndResubmitLabel() : undefined}
            onNextStep={stage.canSend ? editor.send : undefined}
            nextStepBusy={editor.isSending}
          />
        </View>
        <ListingTexts
          form={form}
          change={change}
          track={track}
          errors={errors}
          descriptionEnforced={stage.isDraft || descriptionChanged(form, saved)}
        />
        <BelowFold>
          <ListingDetails
            form={form}
            change={change}
            track={track}
            categories={{ categories, loading: false, error: null }}
            category={editor.category}
            onChooseCategory={editor.chooseCategory}
            priceSubcategoryId={isSameCategory ? saved.subcategoryId : null}
            allowNone={saved.subcategoryId === null || !isSameCategory}
            judgement={showsErrors ? judgement : undefined}
            descriptionEnforced={(tier) =>
              stage.isDraft ||
              packageDescriptionChanged(tier, form.packages[tier], service.packages)
            }
            asksForDeliverables={showDeliverablesPrompt(service.status, service.deliverables)}
            refusedQuestion={work.refusedQuestion}
            testIDPrefix="edit-service"
          />
          <View style={styles.foot}>
            {!showsToFix && <ListingChecklist items={judgement.items} />}
            <EditActions
              work={work}
              isDirty={editor.isDirty}
              save={editor.save}
              send={editor.send}
              open={editor.open}
              stage={stage}
            />
          </View>
        </BelowFold>
      </ListingPage>
      <PrecheckSheet serviceId={service.id} />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  page: { flex: 1, backgroundColor: c.neutral[50] },
  head: { gap: spacing[3], marginBottom: spacing[4] },
  foot: { gap: spacing[4], marginTop: spacing[8] },
});
