import { View } from 'react-native';
import { openUrl, webDashboardUrl } from '@/core/openUrl';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { saveAndResubmitLabel } from '@/ui/moderationWords';
import { TextLink } from '@/ui/TextLink';
import { spacing } from '@/ui/tokens';
import { PayoutReminderLine } from '../payout/PayoutReminderLine';
import { usePayoutReady } from '../payout/usePayoutReady';
import type { ReviewStage } from './reviewStage';
import type { useServiceEditor } from './useServiceEditor';

type EditActionsProps = Pick<
  ReturnType<typeof useServiceEditor>,
  'work' | 'isDirty' | 'save' | 'send' | 'open'
> & { stage: ReviewStage };

/** What can be done with the listing as it stands, and where there is help. */
export function EditActions({ work, isDirty, save, send, open, stage }: EditActionsProps) {
  const payoutReady = usePayoutReady();
  const rests = work.doing !== null;
  const saveChanges = {
    loading: work.doing === 'save',
    disabled: rests || !isDirty,
    onPress: () => save(stage.isLive),
  };
  return (
    <View style={actions}>
      {stage.canSend ? (
        <>
          {work.unchanged && <ErrorNote message={work.unchanged} />}
          <Button
            label={saveAndResubmitLabel()}
            loading={work.doing === 'submit'}
            disabled={rests}
            onPress={send}
          />
        </>
      ) : (
        <Button label={t('حفظ التعديلات', 'Save changes')} {...saveChanges} />
      )}
      {stage.isDraft && (
        <Button
          label={t('حفظ كمسودة', 'Save as draft')}
          variant="ghost"
          fullWidth
          {...saveChanges}
        />
      )}
      {(stage.isDraft || stage.isRevision) && payoutReady === false && (
        <PayoutReminderLine
          onPress={() => open({ kind: 'payout_setup' })}
          testIDPrefix="edit-service"
        />
      )}
      <View style={links}>
        <TextLink onPress={() => void openUrl(guideUrl())}>
          {t('دليل نشر الخدمة', 'Guide to publishing a service')}
        </TextLink>
        <TextLink onPress={() => open({ kind: 'contact_support' })}>
          {t('أو تواصل مع الدعم', 'or contact support')}
        </TextLink>
      </View>
    </View>
  );
}

const guideUrl = () => webDashboardUrl(`${t('', '/en')}/help/sellers/my-service-isnt-live`);

const actions = { gap: spacing[3] };
const links = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  justifyContent: 'center',
  columnGap: spacing[4],
} as const;
