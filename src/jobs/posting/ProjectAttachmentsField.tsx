import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';
import type { JobAttachment } from '@/core/records/projects';
import { formatCount, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { documentPickerAvailable } from '@/device/documents';
import { AttachFilesButton } from '@/files/AttachFilesButton';
import { useChatUploads } from '@/files/useChatUploads';
import { IconButton } from '@/ui/IconButton';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { AddFileButton } from '../AddFileButton';
import { ProjectFileRow } from '../ProjectFileRow';
import { PROJECT_MAX_FILES } from '../projectFiles';
import { useProjectPhoto } from './useProjectPhoto';

type ProjectAttachmentsFieldProps = {
  value: readonly JobAttachment[];
  /** Gets what turns the list as it is by then into the new one. */
  onChange: (change: (held: JobAttachment[]) => JobAttachment[]) => void;
  disabled?: boolean;
  /** Whether files are on their way. */
  onUploadingChange?: (uploading: boolean) => void;
};

/** Sketches, samples and briefs that a project takes along. */
export function ProjectAttachmentsField({
  value,
  onChange,
  disabled = false,
  onUploadingChange,
}: ProjectAttachmentsFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const add = (file: JobAttachment) =>
    onChange((held) => [...held, file].slice(0, PROJECT_MAX_FILES));
  const photo = useProjectPhoto(add);
  const documents = useChatUploads({
    purpose: 'project',
    stagedCount: value.length,
    maxFiles: PROJECT_MAX_FILES,
    onUploaded: add,
    onProblem: tellProblem,
  });
  const uploading = documents.busy || photo.progress !== null;
  const resting = disabled || uploading;

  const tellUploading = useEffectEvent((now: boolean) => onUploadingChange?.(now));
  useEffect(() => tellUploading(uploading), [uploading]);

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
              onPress={() => onChange((held) => held.filter(({ url }) => url !== file.url))}
            />
          }
        />
      ))}
      {value.length < PROJECT_MAX_FILES && (
        <View style={styles.buttons}>
          <AddFileButton
            label={t('＋ إضافة صورة', '＋ Add image')}
            progress={photo.progress}
            busy={uploading}
            disabled={resting}
            onPress={photo.add}
          />
          {documentPickerAvailable() && (
            <AddFileButton
              label={t('＋ إضافة ملف PDF', '＋ Add PDF')}
              disabled={resting}
              onPress={() => void documents.pickFiles()}
            />
          )}
        </View>
      )}
      <AttachFilesButton uploads={documents} headless />
    </View>
  );
}

function tellProblem(problem: string | null): void {
  if (!problem) return;
  alert({ title: t('تعذّر رفع الملف', 'Could not upload the file'), message: problem });
}

const makeStyles = (c: Palette) => ({
  field: { gap: spacing[2], marginTop: spacing[4] },
  label: text.label(c),
  hint: text.note(c),
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
});
