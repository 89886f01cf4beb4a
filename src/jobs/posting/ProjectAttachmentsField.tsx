import { Text, View } from 'react-native';
import type { JobAttachment } from '@/core/records/projects';
import { formatCount, t } from '@/core/words';
import { documentPickerAvailable } from '@/device/documents';
import { ComposerAttachments } from '@/files/ComposerAttachments';
import type { Uploads } from '@/files/useChatUploads';
import { IconButton } from '@/ui/IconButton';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { AddFileButton } from '../AddFileButton';
import { ProjectFileRow } from '../ProjectFileRow';
import { PROJECT_MAX_FILES } from '../projectFiles';
import type { ChangeProject } from './projectForm';

type ProjectAttachmentsFieldProps = {
  value: readonly JobAttachment[];
  change: ChangeProject;
  files: Uploads;
  disabled: boolean;
};

/** Sketches, samples and briefs that a project takes along. */
export function ProjectAttachmentsField({
  value,
  change,
  files,
  disabled,
}: ProjectAttachmentsFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const resting = disabled || files.busy;
  const photo = files.items.find(({ status, picked }) => status === 'uploading' && !picked);
  const remove = (url: string) =>
    change((now) => ({ attachments: now.attachments.filter((file) => file.url !== url) }));
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{t('مرفقات (اختياري)', 'Attachments (optional)')}</Text>
      <Text style={styles.hint}>
        {t(
          `رسم أو شعار مرجعي أو ملف بريف، حتى ${formatCount(PROJECT_MAX_FILES)} ملفات (صور أو PDF). يراها الأعضاء المسجّلون في صفحة المشروع. لا تضع فيها رقم هاتف أو بريداً إلكترونياً.`,
          `A sketch, a logo sample or a brief, up to ${PROJECT_MAX_FILES} files (images or PDF). Signed-in members see them on the project page. Leave phone numbers and emails out of them.`,
        )}
      </Text>
      {value.map((file) => (
        <ProjectFileRow
          key={file.url}
          file={file}
          end={
            <IconButton
              icon="close"
              size={18}
              tone="danger"
              label={t(`إزالة ${file.filename}`, `Remove ${file.filename}`)}
              disabled={resting}
              onPress={() => remove(file.url)}
            />
          }
        />
      ))}
      {value.length < PROJECT_MAX_FILES && (
        <View style={styles.buttons}>
          <AddFileButton
            label={t('＋ إضافة صورة', '＋ Add image')}
            progress={photo?.progress}
            busy={files.busy}
            disabled={resting}
            onPress={() => void files.pickFromGallery()}
          />
          {documentPickerAvailable() && (
            <AddFileButton
              label={t('＋ إضافة ملف PDF', '＋ Add PDF')}
              disabled={resting}
              onPress={() => void files.pickFiles()}
            />
          )}
        </View>
      )}
      {/* How far the photo is stands on its button. */}
      <ComposerAttachments
        uploads={files.items.filter((one) => one !== photo)}
        onCancel={files.cancel}
        onRetry={files.retry}
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  field: { gap: spacing[2], marginTop: spacing[4] },
  label: text.label(c),
  hint: text.note(c),
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
});
