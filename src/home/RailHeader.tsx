import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { ALL_SERVICES, openBrowse } from '@/core/openScreen';
import { t, textStart } from '@/core/words';
import { IconText } from '@/ui/IconText';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT, PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { spacing, typeface } from '@/ui/tokens';

type RailHeaderProps = {
  title: string;
  /** The second line. */
  children: ReactNode;
  /** Once the services are known. */
  withLink: boolean;
};

export function RailHeader({ title, children, withLink }: RailHeaderProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.title} role="heading" aria-level={2}>
          {title}
        </Text>
        {children}
      </View>
      {withLink && (
        <Pressable
          role="link"
          accessibilityLabel={VIEW_ALL_LABEL}
          hitSlop={12}
          onPress={() => openBrowse(ALL_SERVICES)}
          style={({ pressed }) => [LINK_HIT, pressed && PRESSED_FX]}
        >
          <IconText style={styles.link} trailingIcon="arrow-forward">
            {t('عرض الكل', 'View all')}
          </IconText>
        </Pressable>
      )}
    </View>
  );
}

export const VIEW_ALL_LABEL = t('عرض كل الخدمات', 'View all services');

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    gap: spacing[3],
    paddingHorizontal: spacing[4],
    paddingBottom: spacing[3],
  },
  texts: { flexShrink: 1, gap: 2 },
  title: { ...typeface.semiBold(16), color: c.neutral[900], textAlign: textStart },
  link: { ...typeface.medium(14), color: c.brand[600] },
});
