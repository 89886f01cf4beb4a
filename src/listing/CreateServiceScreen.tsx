import { Text, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import { t } from '@/core/words';
import { announced } from '@/device/announced';
import { BelowFold } from '@/ui/BelowFold';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { saveAndResubmitLabel } from '@/ui/moderationWords';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { ListingChecklist } from './checklist/ListingChecklist';
import { ListingProgressStrip } from './checklist/ListingProgressStrip';
import { NewPictures } from './create/NewPictures';
import { useCreateListing } from './create/useCreateListing';
import { useNewPictures } from './create/useNewPictures';
import { ListingDetails } from './ListingDetails';
import { ListingPage } from './ListingPage';
import { LimitsUsage } from './limits/LimitsUsage';
import { PayoutReminderLine } from './payout/PayoutReminderLine';
import { usePayoutReady } from './payout/usePayoutReady';
import { PrecheckSheet } from './precheck/PrecheckSheet';
import { ListingTexts } from './TextFields';
import type { ListingPrefill } from './useNewListing';

type Listing = ReturnType<typeof useCreateListing>;

export function CreateServiceScreen(prefill: ListingPrefill) {
  const styles = useThemedStyles(makeStyles);
  const listing = useCreateListing(prefill);
  const { form, change, judgement, showsErrors, work, jumper } = listing;
  const { track } = jumper;
  const errors = showsErrors ? judgement.errors : {};
  return (
    <>
      <ListingPage
        title={t('أضف خدمة جديدة', 'Add a service')}
        onBack={listing.leave}
        strip={<ListingProgressStrip items={judgement.items} onJump={listing.jumpToMissing} />}
        scroller={jumper.scrollRef}
        locked={work.doing !== null}
      >
        <View style={styles.head}>
          <LimitsUsage kind="services" variant="form" />
          {work.failure && <ErrorNote message={work.failure} />}
          <Text style={styles.intro}>
            {t(
              'املأ التفاصيل، وأضف صورة واحدة على الأقل، ثم أرسل الخدمة للمراجعة. الحقول المعلّمة بـ * مطلوبة.',
              'Fill in the details, add at least one image, then submit the service for review. Fields marked * are required.',
            )}
          </Text>
        </View>
        <ListingTexts
          form={form}
          change={change}
          track={track}
          errors={errors}
          descriptionEnforced
        />
        <View ref={track('images')}>
          <Pictures {...listing} />
        </View>
        <BelowFold>
          <ListingDetails
            form={form}
            change={change}
            track={track}
            categories={listing.categories}
            category={listing.category}
            onChooseCategory={listing.chooseCategory}
            priceSubcategoryId={form.subcategoryId}
            judgement={showsErrors ? judgement : undefined}
            descriptionEnforced={always}
            refusedQuestion={work.refusedQuestion}
            testIDPrefix="create-service"
          />
          <Actions {...listing} />
        </BelowFold>
      </ListingPage>
      <PrecheckSheet serviceId={form.createdId} />
    </>
  );
}

const always = () => true;

function Pictures({ form, change, work, showsErrors, judgement }: Listing) {
  const { picking, add, remove } = useNewPictures(form.images, change);
  return (
    <NewPictures
      images={form.images}
      picking={picking}
      disabled={work.doing !== null}
      onAdd={add}
      onRemove={remove}
      error={showsErrors ? judgement.errors.images : undefined}
    />
  );
}

function Actions({ judgement, showsErrors, work, send }: Listing) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const payoutReady = usePayoutReady();
  const busy = work.doing !== null;
  return (
    <View style={styles.actions}>
      <ListingChecklist items={judgement.items} isNew={!showsErrors} />
      {work.progress && (
        <Text style={styles.progress} {...announced}>
          {work.progress}
        </Text>
      )}
      <Button
        label={saveAndResubmitLabel()}
        loading={work.doing === 'submit'}
        disabled={busy}
        onPress={() => send('submit')}
      />
      <Button
        label={t('حفظ كمسودة', 'Save as draft')}
        variant="ghost"
        fullWidth
        loading={work.doing === 'draft'}
        disabled={busy}
        onPress={() => send('draft')}
      />
      {payoutReady === false && (
        <PayoutReminderLine
          onPress={() => busy || openScreen({ kind: 'payout_setup' })}
          testIDPrefix="create-service"
        />
      )}
      <Text style={styles.note}>
        {t(
          'بإرسال هذه الخدمة أو حفظها، أنت توافق على شروط استخدام نوفيل وسياسة المحتوى.',
          "By submitting or saving this service, you agree to Nuvel's Terms of Use and content policy.",
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  head: { gap: spacing[3] },
  intro: text.body(c),
  actions: { gap: spacing[3], marginTop: spacing[8] },
  progress: { ...text.label(c), textAlign: 'center' },
  note: { ...text.caption(c), textAlign: 'center' },
});
