import { useState } from 'react';
import { Text, View } from 'react-native';
import { isAr, t, textStart } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { canonicalGovernorate, GOVERNORATES, governorateLabel } from '@/ui/governorates';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';

type GovernoratePickerProps = {
  label: string;
  /** The English name of a governorate, or nothing. */
  value: string;
  onChange: (value: string) => void;
  disabled?: boolean;
};

const CHOICES = [
  { value: '', label: t('بدون', 'None') },
  ...GOVERNORATES.map(({ value, labelAr, labelEn }) => ({ value, label: t(labelAr, labelEn) })),
];

export function GovernoratePicker({ label, value, onChange, disabled }: GovernoratePickerProps) {
  const styles = useThemedStyles(makeStyles);
  const [open, setOpen] = useState(false);
  const prompt = t('اختر محافظتك', 'Choose your governorate');
  const shown = governorateLabel(value, isAr);
  const chosen = canonicalGovernorate(value) ?? value;
  return (
    <View style={styles.block}>
      <Text style={styles.label}>{label}</Text>
      <PressSurface
        accessibilityLabel={`${label}: ${shown || prompt}`}
        disabled={disabled}
        onPress={() => setOpen(true)}
        style={styles.field}
      >
        <Text style={[styles.value, !shown && styles.prompt]}>{shown || prompt}</Text>
        <Icon name="chevron-down" size={20} tone="subtle" />
      </PressSurface>
      <ActionSheet
        title={prompt}
        visible={open}
        onClose={() => setOpen(false)}
        minHeight="40%"
        maxHeight="70%"
      >
        <View role="radiogroup" aria-label={prompt} importantForAccessibility="no">
          {CHOICES.map((choice) => (
            <PressSurface
              key={choice.value}
              role="radio"
              aria-checked={choice.value === chosen}
              onPress={() => {
                onChange(choice.value);
                setOpen(false);
              }}
              style={styles.row}
            >
              <Text style={[styles.choice, choice.value === chosen && styles.chosen]}>
                {choice.label}
              </Text>
              {choice.value === chosen && <Icon name="check" size={20} tone="brand" />}
            </PressSurface>
          ))}
        </View>
      </ActionSheet>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { marginTop: spacing[4] },
  label: { ...text.label(c), marginBottom: spacing[2] },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 50,
    paddingHorizontal: spacing[4],
    borderWidth: 1.5,
    borderColor: c.neutral[300],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[0],
  },
  value: { ...typeface.regular(16), flex: 1, color: c.neutral[900], textAlign: textStart },
  prompt: { color: c.neutral[500] },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
  },
  choice: { ...text.item(c), flex: 1 },
  chosen: { color: c.brand[700] },
});
