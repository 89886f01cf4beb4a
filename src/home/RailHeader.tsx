import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { ALL_SERVICES, openBrowse } from '@/core/openScreen';
import { t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';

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
      <View style={[styles.texts, growingFrom(TITLE_WIDTH)]}>
        <Text style={styles.title} role="heading" aria-level={2}>
          {title}
        </Text>
        {children}
      </View>
      {withLink ? (
        <PressLink
          role="link"
          accessibilityLabel={VIEW_ALL_LABEL}
          hitSlop={12}
          onPress={() => openBrowse(ALL_SERVICES)}
          style={LINK_HIT}
        >
          <IconText style={styles.link} trailingIcon="arrow-forward">
            {t('عرض الكل', 'View all')}
          </IconText>
        </PressLink>
      ) : (
        // Keeps the header's height for it.
        <View style={LINK_HIT} aria-hidden>
          <Text style={styles.link}> </Text>
        </View>
      )}
    </View>
  );
}

export const VIEW_ALL_LABEL = t('عرض كل الخدمات', 'View all services');

/** With less room words break in the middle: the link goes below. */
const TITLE_WIDTH = 110;

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacing[3],
    paddingHorizontal: PAGE_SIDE,
    paddingBottom: spacing[3],
  },
  texts: { gap: 2 },
  title: text.heading(c),
  link: { ...text.label(c), color: c.brand[600] },
});
