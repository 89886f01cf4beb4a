import { Text } from 'react-native';
import { t } from '@/core/words';
import { BusyLabel } from '@/ui/BusyLabel';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

type LoadEarlierRowProps = {
  hasMore: boolean;
  loading: boolean;
  failed: boolean;
  onPress: () => void;
};

/** At the head of a conversation whose beginning isn't loaded yet. */
export function LoadEarlierRow({ hasMore, loading, failed, onPress }: LoadEarlierRowProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  if (!hasMore) return null;
  return (
    <PressLink aria-busy={loading} disabled={loading} onPress={onPress} style={styles.row}>
      <BusyLabel busy={loading} color={colors.brand[600]}>
        <Text style={styles.label}>
          {failed
            ? t('تعذّر التحميل. اضغط للمحاولة مجدداً', 'Could not load. Tap to try again')
            : t('تحميل الرسائل الأقدم', 'Load earlier messages')}
        </Text>
      </BusyLabel>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  row: { minHeight: 44, alignItems: 'center', justifyContent: 'center', padding: spacing[2] },
  label: { ...text.label(c), color: c.brand[600] },
});
