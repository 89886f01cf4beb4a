import { View } from 'react-native';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

/** One dot a page, the current one stretched. The pages themselves say which they are. */
export function PageDots({ count, current }: { count: number; current: number }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row} aria-hidden importantForAccessibility="no-hide-descendants">
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={[styles.dot, index === current && styles.current]} />
      ))}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 6,
    paddingVertical: spacing[3],
  },
  dot: { width: 8, height: 8, borderRadius: radii.full, backgroundColor: c.neutral[300] },
  current: { width: 20, backgroundColor: c.brand[500] },
});
