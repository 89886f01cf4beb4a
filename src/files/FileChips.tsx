import { Text, View } from 'react-native';
import { formatPercent, t } from '@/core/words';
import { announced } from '@/device/announced';
import { IconButton } from '@/ui/IconButton';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { fileExtension } from './uploadKinds';
import type { UploadView } from './uploadQueue';
import { fileNameInLine, formatFileSize } from './uploadWords';

/** A file that is uploaded and waits to be sent. */
export type StagedAttachment = { id: string; label: string; size?: number };

type StagedChipProps = {
  file: StagedAttachment;
  disabled: boolean;
  onRemove?: (id: string) => void;
};

/** Uploaded, and waits to be sent. */
export function StagedChip({ file: { id, label, size }, disabled, onRemove }: StagedChipProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.chip, styles.staged, !onRemove && styles.withoutButton]}>
      <TypeBadge name={label} tone="brand" />
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1} ellipsizeMode="middle">
          {fileNameInLine(label, 28)}
        </Text>
        {size ? <Text style={styles.fact}>{formatFileSize(size)}</Text> : null}
      </View>
      {onRemove && (
        <IconButton
          icon="close"
          size={16}
          label={`${t('إزالة', 'Remove')} ${label}`}
          disabled={disabled}
          onPress={() => onRemove(id)}
        />
      )}
    </View>
  );
}

type UploadChipProps = {
  upload: UploadView;
  onCancel?: (id: string) => void;
  onRetry?: (id: string) => void;
};

/** On its way, or stopped by a failure. */
export function UploadChip({ upload, onCancel, onRetry }: UploadChipProps) {
  const styles = useThemedStyles(makeStyles);
  const { id, name, progress, status } = upload;
  const failed = status === 'failed';
  return (
    <View style={[styles.chip, failed && styles.failed, !onCancel && styles.withoutButton]}>
      <TypeBadge name={name} tone={failed ? 'danger' : 'neutral'} />
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1} ellipsizeMode="middle">
          {fileNameInLine(name, 24)}
        </Text>
        <Text style={[styles.fact, failed && styles.failedFact]} {...announced}>
          {statusLine(upload)}
        </Text>
      </View>
      {failed && onRetry && (
        // The name gives way, not this one word.
        <View>
          <TextLink
            role="button"
            accessibilityLabel={`${t('إعادة رفع', 'Retry')} ${name}`}
            style={styles.retry}
            onPress={() => onRetry(id)}
          >
            {t('إعادة', 'Retry')}
          </TextLink>
        </View>
      )}
      {onCancel && (
        <IconButton
          icon="close"
          size={16}
          label={`${failed ? t('إزالة', 'Remove') : t('إلغاء رفع', 'Cancel upload of')} ${name}`}
          onPress={() => onCancel(id)}
        />
      )}
      {!failed && <View style={[styles.bar, { width: `${progress}%` }]} aria-hidden />}
    </View>
  );
}

function statusLine({ status, progress }: UploadView): string {
  if (status === 'failed') return t('لم يُرفع', 'Not uploaded');
  return status === 'queued' ? t('بالانتظار…', 'Waiting…') : formatPercent(progress);
}

/** The kind of a file in at most four letters. */
export function typeLabel(name: string): string {
  const extension = fileExtension(name);
  if (['jpg', 'png', 'webp', 'gif'].includes(extension)) return 'IMG';
  return extension.slice(0, 4).toUpperCase() || 'FILE';
}

type TypeBadgeProps = { name: string; tone: 'neutral' | 'brand' | 'danger' };

function TypeBadge({ name, tone }: TypeBadgeProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const filled = tone !== 'neutral';
  return (
    <View
      style={[styles.badge, { backgroundColor: filled ? colors.fill[tone] : colors.neutral[200] }]}
      aria-hidden
    >
      <Text
        style={[styles.badgeText, { color: filled ? colors.onFill.text : colors.neutral[700] }]}
        numberOfLines={1}
        maxFontSizeMultiplier={1.3}
      >
        {typeLabel(name)}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    maxWidth: '100%',
    minHeight: 52,
    paddingStart: spacing[2],
    overflow: 'hidden',
    borderRadius: radii.xl,
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[50],
  },
  withoutButton: { paddingEnd: spacing[3] },
  staged: { borderColor: c.brand[200], backgroundColor: c.brand[50] },
  failed: { borderColor: c.danger[200], backgroundColor: c.danger[50] },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 36,
    minHeight: 36,
    paddingHorizontal: spacing[1],
    borderRadius: radii.lg,
  },
  badgeText: { ...text.caption(c), writingDirection: 'ltr' },
  texts: { flexShrink: 1, paddingVertical: spacing[1] },
  name: { ...text.note(c), color: c.neutral[900] },
  fact: text.caption(c),
  failedFact: { color: c.danger[700] },
  retry: { color: c.danger[700], textDecorationLine: 'underline' },
  bar: {
    position: 'absolute',
    start: 0,
    bottom: 0,
    height: 3,
    backgroundColor: c.brand[500],
  },
});
