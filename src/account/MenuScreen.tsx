import { ScrollView, View } from 'react-native';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { AccountHeader } from './AccountHeader';
import { MenuGroup } from './MenuGroup';
import type { MenuItem } from './MenuRow';

/** A settings list: a title, and one card of rows. */
export function MenuScreen({ title, items }: { title: string; items: MenuItem[] }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.screen}>
      <AccountHeader title={title} />
      <ScrollView contentContainerStyle={styles.content}>
        <MenuGroup items={items} />
      </ScrollView>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { padding: PAGE_SIDE, paddingBottom: spacing[10] },
});
