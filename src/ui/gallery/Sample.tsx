import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { textStart } from '@/core/words';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { radii, spacing, typeface } from '../tokens';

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
  title: { ...typeface.semiBold(18), color: c.neutral[900], textAlign: textStart },
  sample: { gap: spacing[2] },
  note: { ...typeface.regular(12), color: c.neutral[500], textAlign: textStart },
});
