import { View } from 'react-native';
import { isAr, t } from '@/core/words';
import { documentPickerAvailable } from '@/device/documents';
import { Button } from '@/ui/Button';
import { formatCount } from '@/ui/money';
import { spacing } from '@/ui/tokens';
import { ComposerAttachments } from './ComposerAttachments';
import { MAX_UPLOAD_SIZE_MB, type UploadPurpose } from './uploadKinds';
import { allowedTypesHint } from './uploadWords';
import type { Uploads } from './useChatUploads';

type AttachFilesButtonProps = {
  uploads: Uploads;
  disabled?: boolean;
  label?: string;
  testID?: string;
};

/** A form's way to its documents: the button that opens the picker, and the files on their way. */
export function AttachFilesButton({
  uploads,
  disabled = false,
  label = t('إرفاق ملفات', 'Attach files'),
  testID = 'attach-files',
}: AttachFilesButtonProps) {
  const onTheirWay = (
    <ComposerAttachments
      uploads={uploads.items}
      onCancel={uploads.cancel}
      onRetry={uploads.retry}
    />
  );
  if (!documentPickerAvailable()) return onTheirWay;
  return (
    <View style={{ gap: spacing[2] }}>
      <Button
        label={label}
        icon="attach"
        variant="secondary"
        size="sm"
        disabled={disabled || uploads.room <= 0}
        busy={uploads.busy}
        onPress={uploads.pickFiles}
        testID={testID}
      />
      {onTheirWay}
    </View>
  );
}

/** Stands under a form's field for files. */
export function attachFilesHint(purpose: UploadPurpose): string {
  if (purpose === 'delivery') {
    return `${allowedTypesHint(purpose)} ${t('للملفات الأكبر أضف رابطاً.', 'For bigger files, add a link.')}`;
  }
  const cap = formatCount(MAX_UPLOAD_SIZE_MB, isAr);
  return t(
    `صور وPDF وWord وExcel وPowerPoint وZIP وCSV والملفات النصية، حتى ${cap} ميغابايت للملف.`,
    `Photos, PDF, Word, Excel, PowerPoint, ZIP, CSV and text files, up to ${cap} MB each.`,
  );
}
