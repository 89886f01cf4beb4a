import { Text, View } from 'react-native';
import type { UploadedFile } from '@/core/records/messages';
import { formatCount, t } from '@/core/words';
import { announced } from '@/device/announced';
import { documentPickerAvailable } from '@/device/documents';
import { ComposerAttachments } from '@/files/ComposerAttachments';
import { RequirementFileList } from '@/files/RequirementFileList';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import type { useDeliveryPhotos } from './useDeliveryPhotos';

type DeliveryPhotoPickerProps = {
  /** From `useDeliveryPhotos`. */
  uploads: ReturnType<typeof useDeliveryPhotos>;
  photos: readonly UploadedFile[];
  onRemove: (url: string) => void;
  disabled?: boolean;
  /** Only the list and the progress; the form opens the gallery by a control of its own. */
  headless?: boolean;
  testID?: string;
};

/** The photos of a delivery, with the way to more of them. */
export function DeliveryPhotoPicker({
  uploads,
  photos,
  onRemove,
  disabled = false,
  headless = false,
  testID = 'delivery-add-photos',
}: DeliveryPhotoPickerProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.block}>
      <RequirementFileList files={photos} onRemove={onRemove} disabled={disabled || uploads.busy} />
      {uploads.progress && <UploadProgress {...uploads.progress} />}
      <ComposerAttachments
        uploads={uploads.items.filter(({ status }) => status === 'failed')}
        onCancel={uploads.cancel}
        onRetry={uploads.retry}
      />
      {!headless && (
        <>
          <Button
            label={t('إضافة صور', 'Add photos')}
            icon="image"
            variant="secondary"
            size="sm"
            disabled={disabled || uploads.busy || uploads.room <= 0}
            onPress={() => void uploads.pick()}
            testID={testID}
          />
          <Text style={styles.hint}>
            {t(
              'تُرفع الصور بجودتها الكاملة (حتى ١٠ ميغابايت للصورة).',
              'Photos upload at full quality (up to 10 MB each).',
            )}
            {!documentPickerAvailable() &&
              t(
                ' لملفات PDF أو ZIP أو التصميم، أضف رابطاً أو سلّم من موقع نوفيل.',
                ' For PDF, ZIP or design files, add a link or deliver from the Nuvel website.',
              )}
          </Text>
        </>
      )}
    </View>
  );
}

function UploadProgress({ done, total }: { done: number; total: number }) {
  const styles = useThemedStyles(makeStyles);
  const current = Math.min(done + 1, total);
  return (
    <View style={styles.progress} {...announced}>
      <Spinner />
      <Text style={styles.hint}>
        {t(
          `جارٍ رفع ${formatCount(current)} من ${formatCount(total)}`,
          `Uploading ${current} of ${total}`,
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2] },
  progress: { flexDirection: 'row', alignItems: 'center', gap: spacing[2], minHeight: 44 },
  hint: text.note(c),
});
