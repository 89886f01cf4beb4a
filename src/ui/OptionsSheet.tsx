import { ActivityIndicator, ScrollView, Text, View } from 'react-native';
import { t } from '@/core/words';
import { ActionGlyph, type ActionIcon } from './ActionGlyph';
import { Button } from './Button';
import { PanelSheet } from './PanelSheet';
import { PressSurface } from './Press';
import type { Palette } from './palettes';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { PAGE_SIDE, spacing } from './tokens';

/** The action starts once the tap has been handled and the sheet told to close. */
const SHEET_HANDOFF_MS = 0;

export type OptionRow = {
  key: string;
  label: string;
  icon: ActionIcon;
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
  danger?: boolean;
  /** Why the option is not available; shown in place of `detail`. */
  reason?: string;
  detail?: string;
  accessibilityLabel?: string;
  testID?: string;
  reasonTestID?: string;
};

type OptionsSheetProps = {
  visible: boolean;
  onClose: () => void;
  title: string;
  rows: readonly OptionRow[];
  testID?: string;
};

export function OptionsSheet({ visible, onClose, title, rows, testID }: OptionsSheetProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PanelSheet visible={visible} onClose={onClose} label={title}>
      <Text style={styles.title} role="heading">
        {title}
      </Text>
      <ScrollView testID={testID} style={styles.list} keyboardShouldPersistTaps="handled">
        {rows.map((row) => (
          <Option key={row.key} row={row} onClose={onClose} />
        ))}
      </ScrollView>
      <View style={styles.footer}>
        <Button
          label={t('إغلاق', 'Close')}
          variant="secondary"
          size="sm"
          onPress={onClose}
          testID={testID && `${testID}-close`}
        />
      </View>
    </PanelSheet>
  );
}

function Option({ row, onClose }: { row: OptionRow; onClose: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const disabled = Boolean(row.disabled || row.busy);
  const note = row.reason ?? row.detail;
  const iconColor = disabled
    ? colors.neutral[400]
    : row.danger
      ? colors.danger[700]
      : colors.neutral[700];
  return (
    <PressSurface
      testID={row.testID}
      disabled={disabled}
      onPress={() => {
        onClose();
        setTimeout(row.onPress, SHEET_HANDOFF_MS);
      }}
      aria-label={row.accessibilityLabel ?? row.label}
      accessibilityHint={note}
      aria-disabled={disabled}
      aria-busy={Boolean(row.busy)}
      style={styles.row}
    >
      <View style={styles.iconSlot} aria-hidden>
        {row.busy ? (
          <ActivityIndicator size="small" color={iconColor} />
        ) : (
          <ActionGlyph icon={row.icon} size={22} strokeWidth={2} color={iconColor} />
        )}
      </View>
      <View style={styles.texts}>
        <Text
          style={[styles.label, row.danger && styles.labelDanger, disabled && styles.labelDisabled]}
        >
          {row.label}
        </Text>
        {note ? (
          <Text style={styles.note} testID={row.reason ? row.reasonTestID : undefined}>
            {note}
          </Text>
        ) : null}
      </View>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  title: { ...text.title(c), marginBottom: spacing[2], marginHorizontal: PAGE_SIDE },
  list: { flexGrow: 0, flexShrink: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 52,
    paddingVertical: spacing[3],
    paddingHorizontal: PAGE_SIDE,
  },
  iconSlot: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  label: text.item(c),
  labelDanger: { color: c.danger[700] },
  labelDisabled: { color: c.neutral[500] },
  note: text.note(c),
  footer: { paddingTop: spacing[3], paddingHorizontal: PAGE_SIDE },
});
