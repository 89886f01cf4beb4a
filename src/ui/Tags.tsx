import { Text, View } from 'react-native';
import type { Palette } from './palettes';
import { text } from './text';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

/** Short words side by side, each in a pill of its own. */
export function Tags({ labels }: { labels: readonly string[] }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row}>
      {labels.map((label, position) => (
        // The same word may stand there twice.
        <View key={`${position} ${label}`} style={styles.tag}>
          <Text style={styles.text}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  tag: {
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
    borderRadius: radii.full,
    backgroundColor: c.neutral[100],
  },
  text: { ...text.note(c), color: c.neutral[800] },
});
