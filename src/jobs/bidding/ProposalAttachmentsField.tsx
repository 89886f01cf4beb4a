import { Text, View } from 'react-native';
import { fileNameIn } from '@/core/fileNames';
import { formatCount, t } from '@/core/words';
import { documentPickerAvailable } from '@/device/documents';
import { ComposerAttachments } from '@/files/ComposerAttachments';
import { RequirementFileList } from '@/files/RequirementFileList';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { AddFileButton } from '../AddFileButton';
import { PROPOSAL_ATTACHMENT_CAP } from '../proposalAttachments';
import type { WorkSamples } from './useWorkSamples';

type ProposalAttachmentsFieldProps = { samples: WorkSamples; disabled: boolean };

/** The work samples of a proposal, with the way to more of them. */
export function ProposalAttachmentsField({ samples, disabled }: ProposalAttachmentsFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const { urls, files, uploading, isFull } = samples;
  const resting = disabled || uploading;
  return (
    <View style={styles.block}>
      <Text style={styles.label}>{t('نماذج من أعمالك (اختياري)', 'Work samples (optional)')}</Text>
      <Text style={styles.hint}>{hint()}</Text>
      <RequirementFileList
        files={urls.map((url) => ({ url, filename: fileNameIn(url) }))}
        onRemove={samples.remove}
        disabled={resting}
      />
      {!isFull && (
        <View style={styles.buttons}>
          <AddFileButton
            label={t('＋ إضافة صورة', '＋ Add image')}
            busy={uploading}
            disabled={resting}
            onPress={() => void samples.addPhoto()}
          />
          {documentPickerAvailable() && (
            <AddFileButton
              label={t('＋ إضافة ملف', '＋ Add file')}
              disabled={resting}
              onPress={() => void files.pickFiles()}
            />
          )}
        </View>
      )}
      <ComposerAttachments uploads={files.items} onCancel={files.cancel} onRetry={files.retry} />
    </View>
  );
}

function hint(): string {
  const most = formatCount(PROPOSAL_ATTACHMENT_CAP);
  return documentPickerAvailable()
    ? t(
        `حتى ${most} صور أو ملفات (PDF وWord وExcel وZIP) تُعرض للمشتري مع عرضك.`,
        `Up to ${most} images or files (PDF, Word, Excel, ZIP) the buyer sees with your proposal.`,
      )
    : t(
        `حتى ${most} صور تُعرض للمشتري مع عرضك.`,
        `Up to ${most} images the buyer sees with your proposal.`,
      );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2], marginTop: spacing[3] },
  label: text.label(c),
  hint: text.note(c),
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
});
