import { Text } from 'react-native';
import { BusyLabel } from '@/ui/BusyLabel';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

type TakeBackLinkProps = {
  label: string;
  /** What a screen reader says: the label alone doesn't tell what is taken back. */
  spoken: string;
  /** Of a row's link: what the row is called. */
  about?: string;
  busy: boolean;
  onPress: () => void;
};

/** Withdraws a proposal, or cancels a request for offers. */
export function TakeBackLink({ label, spoken, about, busy, onPress }: TakeBackLinkProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressLink
      accessibilityLabel={spoken}
      accessibilityHint={about}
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
  label: { ...text.label(c), color: c.danger[700], textDecorationLine: 'underline' },
});
