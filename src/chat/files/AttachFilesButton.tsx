import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { UploadedFile } from '@/core/records/messages';
import { isAr, t } from '@/core/words';
import { documentPickerAvailable } from '@/device/documents';
import { Button } from '@/ui/Button';
import { formatCount } from '@/ui/money';
import { spacing } from '@/ui/tokens';
import { ComposerAttachments } from './ComposerAttachments';
import { MAX_UPLOAD_SIZE_MB, type UploadPurpose } from './uploadKinds';
import { allowedTypesHint } from './uploadWords';
import { useChatUploads } from './useChatUploads';

type FileUploadsProps = {
  uploads: ReturnType<typeof useChatUploads>;
  disabled?: boolean;
  label?: string;
  testID?: string;
  /** Shows only the files on their way; the form opens the picker by a control of its own. */
  headless?: boolean;
};

/** A form's way to its documents: the button that opens the picker, and the files on their way. */
export function FileUploads({
  uploads,
  disabled = false,
  label = t('إرفاق ملفات', 'Attach files'),
  testID = 'attach-files',
  headless = false,
}: FileUploadsProps) {
  if (!documentPickerAvailable()) return null;
  return (
    <View style={{ gap: spacing[2] }}>
      {!headless && (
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
      )}
      <ComposerAttachments
        uploads={uploads.items}
        onCancel={uploads.cancel}
        onRetry={uploads.retry}
      />
    </View>
  );
}

export type AttachFilesHandle = { pick: () => void };

type AttachFilesButtonProps = Omit<FileUploadsProps, 'uploads'> & {
  purpose: UploadPurpose;
  /** How many more files the form takes: its limit without those that it holds. */
  remaining: number;
  /** Each finished file, in a list of its own. */
  onUploaded: (files: UploadedFile[]) => void;
  onError: (problem: string | null) => void;
  /** Told at once, and whenever it changes. */
  onBusyChange?: (busy: boolean) => void;
  ref?: Ref<AttachFilesHandle>;
};

/**
 * `FileUploads` with uploads of its own, for a form on a page. They end when it is taken away, so a
 * sheet, whose content goes with its tab, holds them itself: `useChatUploads` above, `FileUploads`
 * inside.
 */
export function AttachFilesButton({
  purpose,
  remaining,
  onUploaded,
  onError,
  onBusyChange,
  ref,
  ...look
}: AttachFilesButtonProps) {
  const uploads = useChatUploads({
    purpose,
    stagedCount: 0,
    maxFiles: remaining,
    onUploaded: (file) => onUploaded([file]),
    onProblem: onError,
  });
  const { busy, pickFiles } = uploads;
  const tellBusy = useRef(onBusyChange);
  useEffect(() => {
    tellBusy.current = onBusyChange;
  });
  useEffect(() => tellBusy.current?.(busy), [busy]);

  useImperativeHandle(ref, () => ({
    pick: () => {
      if (remaining > 0) void pickFiles();
      else
        onError(
          t('وصلت إلى الحدّ الأقصى لعدد الملفات.', 'You have reached the maximum number of files.'),
        );
    },
  }));

  return <FileUploads uploads={uploads} {...look} />;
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
