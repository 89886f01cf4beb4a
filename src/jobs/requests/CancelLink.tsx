import { Text } from 'react-native';
import { t } from '@/core/words';
import { BusyLabel } from '@/ui/BusyLabel';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

type CancelLinkProps = { label: string; busy: boolean; onPress: () => void };

/** Takes a request for offers back. */
export function CancelLink({ label, busy, onPress }: CancelLinkProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressLink
      accessibilityLabel={t('إلغاء الطلب', 'Cancel request')}
      aria-busy={busy}
      disabled={busy}
      hitSlop={spacing[2]}
      onPress={onPress}
      style={LINK_HIT}
    >
      <BusyLabel busy={busy} color={colors.danger[700]}>
        <Text style={styles.label}>{label}</Text>
      </BusyLabel>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  label: { ...text.label(c), color: c.danger[700] },
});
