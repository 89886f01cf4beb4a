import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';

/** A card of a project's page. */
export function JobSection({ title, children }: { title: string; children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      <SectionHeader title={title} />
      {children}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
});
