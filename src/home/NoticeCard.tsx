import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { contentAlign } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';

type NoticeCardProps = { icon: IconName; title: string; testID: string; children: ReactNode };

/** Something on the home page that waits for the person's next step. */
export function NoticeCard({ icon, title, testID, children }: NoticeCardProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card} testID={testID}>
      <View style={styles.head}>
        <View style={styles.icon} aria-hidden>
          <Icon name={icon} size={20} tone="warning" />
        </View>
        <Text
          style={[styles.title, { textAlign: contentAlign(title) }]}
          role="heading"
          aria-level={2}
        >
          {title}
        </Text>
      </View>
      {children}
    </View>
  );
}

/** One of several things within the notice. */
export function NoticeRow({ children }: { children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return <View style={styles.row}>{children}</View>;
}

const makeStyles = (c: Palette) => ({
  card: {
    gap: spacing[3],
    marginHorizontal: PAGE_SIDE,
    marginBottom: spacing[4],
    padding: spacing[3],
    borderRadius: radii.xl,
    borderWidth: 1,
    borderColor: c.warning[200],
    backgroundColor: c.warning[50],
  },
  head: { flexDirection: 'row', gap: spacing[2], paddingHorizontal: spacing[1] },
  // In line with the first line of the title.
  icon: { height: 28, justifyContent: 'center' },
  title: { ...text.heading(c), flex: 1 },
  row: {
    overflow: 'hidden',
    borderRadius: radii.lg,
    backgroundColor: c.neutral[0],
  },
});
