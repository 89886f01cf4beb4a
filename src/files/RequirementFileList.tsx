import { Text, View } from 'react-native';
import type { UploadedFile } from '@/core/records/messages';
import { isAr, numberFormat, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { formatCount } from '@/ui/money';
import { OneLineText } from '@/ui/OneLineText';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { OpenFileLink } from './OpenFileLink';
import { KB, MB } from './uploadKinds';
import { fileNameInLine } from './uploadWords';

type ListedFile = Pick<UploadedFile, 'url' | 'filename'> & { size_bytes?: number | null };

type RequirementFileListProps = {
  files: readonly ListedFile[] | null | undefined;
  /** Makes the rows removable. */
  onRemove?: (url: string) => void;
  disabled?: boolean;
};

/** Files that the server has: answers, deliveries, evidence. A tap opens one. */
export function RequirementFileList({ files, ...row }: RequirementFileListProps) {
  if (!files?.length) return null;
  return (
    <View>
      {files.map((file) => (
        <FileRow key={file.url} file={file} {...row} />
      ))}
    </View>
  );
}

type FileRowProps = Omit<RequirementFileListProps, 'files'> & { file: ListedFile };

function FileRow({ file, onRemove, disabled = false }: FileRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { url, filename, size_bytes: size } = file;
  return (
    <View style={styles.row}>
      <OpenFileLink
        url={url}
        accessibilityLabel={`${t('فتح', 'Open')} ${filename}`}
        style={styles.link}
      >
        <Icon name="attach" size={16} tone="brand" />
        <OneLineText style={styles.name} minScale={0.8} maxFontScale={1.3} ellipsizeMode="middle">
          {fileNameInLine(filename || url.split('/').at(-1), 32)}
        </OneLineText>
        {size ? <Text style={styles.size}>{`  (${formatBytes(size)})`}</Text> : null}
      </OpenFileLink>
      {onRemove && (
        <IconButton
          icon="close"
          size={18}
          tone="muted"
          label={`${t('إزالة', 'Remove')} ${filename}`}
          disabled={disabled}
          onPress={() => onRemove(url)}
        />
      )}
    </View>
  );
}

/** With units in full, and one decimal from a megabyte on. */
export function formatBytes(bytes: number | null | undefined, ar = isAr): string {
  if (!bytes) return '';
  if (bytes < KB) return ar ? `${formatCount(bytes, true)} بايت` : `${bytes} B`;
  if (bytes < MB) {
    const size = Math.round(bytes / KB);
    return ar ? `${formatCount(size, true)} كيلوبايت` : `${size} KB`;
  }
  return `${numberFormat(ar, 1).format(bytes / MB)} ${ar ? 'ميغابايت' : 'MB'}`;
}

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing[1] },
  link: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  name: { ...text.body(c), flexShrink: 1, marginStart: spacing[2], color: c.brand[600] },
  size: { ...text.note(c), flexShrink: 0 },
});
