import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';

/** Stands below the page however far it is scrolled. */
export function PageFoot({ children }: { children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return <View style={styles.foot}>{children}</View>;
}

const makeStyles = (c: Palette) => ({
  foot: {
    gap: spacing[2],
    paddingVertical: spacing[3],
    paddingHorizontal: PAGE_SIDE,
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
});
