import { Text, View } from 'react-native';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { type MenuItem, MenuRow } from './MenuRow';

/** One card of rows, below its caption where it has one. */
export function MenuGroup({ title, items }: { title?: string; items: MenuItem[] }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      {title ? <SectionLabel label={title} /> : null}
      <View style={styles.card}>
        <View style={styles.rows}>
          {items.map((item) => (
            <MenuRow key={item.label} {...item} />
          ))}
        </View>
      </View>
    </View>
  );
}

/** Names the card below it. */
export function SectionLabel({ label }: { label: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.title} role="heading" aria-level={2}>
      {label}
    </Text>
  );
}

const makeStyles = (c: Palette) => ({
  title: {
    ...text.label(c),
    marginBottom: spacing[2],
    marginHorizontal: spacing[1],
    color: c.neutral[600],
  },
  card: { ...cardFace(c), overflow: 'hidden' },
  // Takes the first row's line out of sight.
  rows: { marginTop: -1 },
});
