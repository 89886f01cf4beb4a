import { Text, View } from 'react-native';
import type { Service } from '@/core/records/services';
import { AR_UNITS, contentAlign, counted, formatRating, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { ScreenTitle } from '@/ui/ScreenTitle';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { completedOrdersText } from './serviceDetailRules';

const COUNT_MAX_SCALE = 1.3;
const FACTS_LINE = 26;
const SEPARATOR = '\u00A0\u00B7\u00A0 ';

/** The name of a service, and what speaks for it. */
export function ServiceTitleBlock({ service }: { service: Service }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const rated = service.avg_rating > 0;
  const completed = service.completed_orders_count ?? 0;
  return (
    <View style={styles.block}>
      <ScreenTitle style={[styles.title, { textAlign: contentAlign(service.title) }]}>
        {service.title}
      </ScreenTitle>
      <View style={styles.row}>
        {rated && (
          <View style={styles.star}>
            <Icon name="star" size={16} filled color={colors.warning[500]} />
          </View>
        )}
        <Text style={styles.facts}>
          {rated ? (
            <>
              <Text style={styles.rating}>{formatRating(service.avg_rating)}</Text>
              <Text maxFontSizeMultiplier={COUNT_MAX_SCALE}>
                {` (${counted(service.reviews_count, AR_UNITS.review, 'review')})`}
              </Text>
            </>
          ) : (
            t('بدون تقييمات بعد', 'No reviews yet')
          )}
          {completed > 0 && (
            <Text maxFontSizeMultiplier={COUNT_MAX_SCALE}>
              <Text style={styles.separator}>{SEPARATOR}</Text>
              {completedOrdersText(completed)}
            </Text>
          )}
        </Text>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2] },
  title: text.title(c),
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing[1] },
  // As high as the first line of the text beside it.
  star: { height: FACTS_LINE * fontScale(), justifyContent: 'center' },
  facts: { ...text.body(c), flex: 1 },
  // As dark as the words it would be one more nought: "· ٨٠".
  separator: { color: c.neutral[400] },
  rating: { fontFamily: fonts.arabicMobileSemiBold, color: c.neutral[900] },
});
