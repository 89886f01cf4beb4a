import { ActivityIndicator } from 'react-native';
import { t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';

export function ContactSellerLink({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const label = t('تواصل مع البائع', 'Contact seller');
  return (
    <PressLink
      accessibilityLabel={label}
      aria-busy={busy}
      aria-disabled={busy}
      disabled={busy}
      onPress={onPress}
      style={styles.link}
    >
      {busy ? (
        <ActivityIndicator size="small" color={colors.brand[600]} />
      ) : (
        <IconText icon="message" gap={6} style={styles.label}>
          {label}
        </IconText>
      )}
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  link: { ...LINK_HIT, alignItems: 'center' },
  label: { ...text.item(c), color: c.brand[600] },
});
