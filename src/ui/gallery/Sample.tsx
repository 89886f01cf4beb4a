import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { Palette } from '../palettes';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { radii, spacing } from '../tokens';

/** One widget in one state, under a short note on what it shows. */
export function Sample({ note, children }: { note: string; children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.sample}>
      <Text style={styles.note}>{note}</Text>
      {children}
    </View>
  );
}

/** The samples of one kind of widget. */
export function SampleGroup({ title, children }: { title: string; children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.group} testID={`gallery-${title}`}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  group: {
    gap: spacing[4],
    padding: spacing[4],
    borderRadius: radii.xl,
    backgroundColor: c.neutral[0],
  },
  title: text.title(c),
  sample: { gap: spacing[2] },
  note: text.caption(c),
});
