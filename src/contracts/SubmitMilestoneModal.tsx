import { Text, View } from 'react-native';
import type { Contract, Milestone } from '@/core/records/projects';
import { contentAlign, formatCount, t } from '@/core/words';
import { AttachFilesButton, attachFilesHint } from '@/files/AttachFilesButton';
import { RequirementFileList } from '@/files/RequirementFileList';
import { DeliveryPhotoPicker } from '@/order-actions/DeliveryPhotoPicker';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { monoFont, radii, spacing } from '@/ui/tokens';
import {
  MAX_MILESTONE_DELIVERABLES,
  MAX_SUBMISSION_NOTE_CHARS,
  type MilestoneSubmission,
  useMilestoneSubmission,
} from './useMilestoneSubmission';
import { WrittenWords } from './WrittenWords';

type SubmitMilestoneModalProps = {
  contract: Contract;
  milestone: Milestone;
  visible: boolean;
  onClose: () => void;
  onDone: () => void;
};

/** The seller hands in the work on a milestone, or what was changed after a revision. */
export function SubmitMilestoneModal({
  contract,
  milestone,
  onDone,
  ...sheet
}: SubmitMilestoneModalProps) {
  const styles = useThemedStyles(makeStyles);
  const form = useMilestoneSubmission(contract, milestone, onDone);
  const { title, status, feedback } = milestone;
  const isRevision = status === 'revision_requested';
  return (
    <ActionSheet
      {...sheet}
      title={
        isRevision
          ? t('إعادة تقديم المرحلة', 'Resubmit milestone')
          : t('تقديم المرحلة للمراجعة', 'Submit for review')
      }
      busy={form.sending}
      stopUploads={form.uploading ? form.stopUploads : undefined}
      error={form.error}
      primary={{
        label: t('تقديم', 'Submit'),
        disabled: form.uploading || form.tooMany,
        onPress: () => void form.send(),
      }}
    >
      <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
        {title}
      </Text>
      {isRevision && feedback && (
        <View style={styles.feedback}>
          <WrittenWords label={t('ملاحظات المشتري', "Buyer's feedback")} words={feedback} />
        </View>
      )}
      <LongTextField
        label={t('ملاحظة للمشتري', 'Note to the buyer')}
        optional
        placeholder={t(
          'ما الذي أنجزته في هذه المرحلة؟',
          'What did you complete in this milestone?',
        )}
        value={form.note}
        onChange={(note) => form.write({ note })}
        max={MAX_SUBMISSION_NOTE_CHARS}
        lines={4}
        editable={!form.sending}
      />
      <Uploads form={form} />
      <Links form={form} />
    </ActionSheet>
  );
}

function Uploads({ form }: { form: MilestoneSubmission }) {
  const styles = useThemedStyles(makeStyles);
  const { sending } = form;
  return (
    <>
      <View style={styles.block}>
        <OptionalLabel words={t('صور العمل', 'Photos of the work')} />
        <DeliveryPhotoPicker
          uploads={form.photoUploads}
          photos={form.photos}
          onRemove={form.remove}
          disabled={sending}
        />
      </View>
      <View style={styles.block}>
        <OptionalLabel words={t('الملفات', 'Files')} />
        <RequirementFileList
          files={form.files}
          onRemove={form.remove}
          disabled={sending || form.uploading}
        />
        <AttachFilesButton uploads={form.fileUploads} disabled={sending} />
        <Text style={styles.hint}>{attachFilesHint('delivery')}</Text>
      </View>
    </>
  );
}

function OptionalLabel({ words }: { words: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.label}>
      {words}
      <Text style={styles.hint}>{t(' (اختياري)', ' (optional)')}</Text>
    </Text>
  );
}

function Links({ form }: { form: MilestoneSubmission }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Input
      label={t('روابط التسليم (رابط في كل سطر)', 'Deliverable links (one per line)')}
      placeholder={'https://…\nhttps://…'}
      value={form.links}
      onChangeText={(links) => form.write({ links })}
      lines={3}
      forceLtr
      autoCapitalize="none"
      autoCorrect={false}
      editable={!form.sending}
      helperText={LINKS_HINT}
      style={styles.code}
    />
  );
}

const LINKS_HINT = t(
  `الصق روابط الملفات هنا (حتى ${formatCount(MAX_MILESTONE_DELIVERABLES)} مع الصور): من Google Drive أو Dropbox أو WeTransfer أو GitHub. روابط تطبيقات المراسلة والحسابات الاجتماعية (واتساب، تيليجرام…) لا تُقبل.`,
  `Paste links to the files here (up to ${MAX_MILESTONE_DELIVERABLES} with the photos): Google Drive, Dropbox, WeTransfer, GitHub. Links to messaging apps or social profiles (WhatsApp, Telegram…) aren't accepted.`,
);

const makeStyles = (c: Palette) => ({
  title: text.item(c),
  feedback: { padding: spacing[3], borderRadius: radii.lg, backgroundColor: c.warning[50] },
  block: { gap: spacing[2], marginTop: spacing[3] },
  label: text.label(c),
  hint: text.note(c),
  code: { fontFamily: monoFont, fontSize: 14 },
});
