import { ActivityIndicator, Pressable } from 'react-native';
import { t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT, PRESSED_FX } from '@/ui/pressStyles';
import { useColors, useThemedStyles } from '@/ui/theme';
import { typeface } from '@/ui/tokens';

export function ContactSellerLink({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const label = t('تواصل مع البائع', 'Contact seller');
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      aria-busy={busy}
      aria-disabled={busy}
      disabled={busy}
      onPress={onPress}
      style={({ pressed }) => [styles.link, pressed && PRESSED_FX]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={colors.brand[600]} />
      ) : (
        <IconText icon="message" gap={6} style={styles.label}>
          {label}
        </IconText>
      )}
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  link: { ...LINK_HIT, alignItems: 'center' },
  label: { ...typeface.medium(15), color: c.brand[600] },
});
