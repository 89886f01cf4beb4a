import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';

export const TRUST_ITEMS: readonly { icon: IconName; label: string }[] = [
  { icon: 'two-factor', label: t('حماية الضمان', 'Escrow\nprotected') },
  { icon: 'cash', label: t('الدفع بالدينار', 'Pay in\nIQD') },
  { icon: 'support', label: t('دعم بالعربية', 'Arabic\nsupport') },
];

/** What its longest word takes at the usual size of letters. */
const LABEL_WIDTH = 64;

/** Why people dare to pay here, at the foot of the sign-in and sign-up forms. */
export function TrustStrip() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.strip}>
      {TRUST_ITEMS.map(({ icon, label }) => (
        <View key={icon} style={[styles.item, growingFrom(LABEL_WIDTH)]}>
          <View style={styles.badge} aria-hidden>
            <Icon name={icon} size={20} strokeWidth={1.75} tone="brand" />
          </View>
          <Text style={styles.label}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  strip: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing[2],
    marginTop: spacing[4],
    paddingTop: spacing[5],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  item: { alignItems: 'center', gap: spacing[2] },
  badge: {
    width: 40,
    height: 40,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[50],
  },
  label: { ...text.caption(c), textAlign: 'center' },
});
