import { Text } from 'react-native';
import { t } from '@/core/words';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { SellerTier } from './packageDrafts';

const LABELS: Partial<Record<SellerTier, string>> = {
  standard: t('+ إضافة باقة قياسية', '+ Add Standard package'),
  premium: t('+ إضافة باقة مميزة', '+ Add Premium package'),
};

type AddPackageButtonProps = { tier: SellerTier; onPress: () => void; testIDPrefix: string };

/** Stands where the package will. */
export function AddPackageButton({ tier, onPress, testIDPrefix }: AddPackageButtonProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressSurface
      accessibilityLabel={LABELS[tier]}
      onPress={onPress}
      testID={`${testIDPrefix}-add-${tier}`}
      style={styles.button}
    >
      <Text style={styles.label}>{LABELS[tier]}</Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  button: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: spacing[3],
    padding: spacing[3],
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.neutral[300],
    borderRadius: radii.xl,
  },
  label: { ...text.label(c), color: c.brand[600], textAlign: 'center' },
});
