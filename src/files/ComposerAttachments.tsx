import { Text, View } from 'react-native';
import { announcedAlert } from '@/device/announced';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { type StagedAttachment, StagedChip, UploadChip } from './FileChips';
import type { UploadView } from './uploadQueue';

type ComposerAttachmentsProps = {
  staged?: readonly StagedAttachment[];
  uploads?: readonly UploadView[];
  hint?: string | null;
  /** Staged files can't be removed now. */
  disabled?: boolean;
  onRemove?: (id: string) => void;
  onCancel?: (id: string) => void;
  onRetry?: (id: string) => void;
};

/** Files that go with a message or a form, and those still on their way. */
export function ComposerAttachments({
  staged = [],
  uploads = [],
  hint,
  disabled = false,
  onRemove,
  onCancel,
  onRetry,
}: ComposerAttachmentsProps) {
  const styles = useThemedStyles(makeStyles);
  if (staged.length === 0 && uploads.length === 0) return null;
  const error = uploads.find((upload) => upload.error)?.error;
  return (
    <View style={styles.block}>
      <View style={styles.chips}>
        {staged.map((file) => (
          <StagedChip key={file.id} file={file} disabled={disabled} onRemove={onRemove} />
        ))}
        {uploads.map((upload) => (
          <UploadChip key={upload.id} upload={upload} onCancel={onCancel} onRetry={onRetry} />
        ))}
      </View>
      {error ? (
        <Text style={styles.error} {...announcedAlert}>
          {error}
        </Text>
      ) : null}
      {hint ? <Text style={styles.hint}>{hint}</Text> : null}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2] },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  error: { ...text.note(c), color: c.danger[700] },
  hint: text.caption(c),
});
