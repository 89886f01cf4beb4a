import { Text, View } from 'react-native';
import type { ServicePromotion } from '@/core/records/services';
import { isAr } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { promotionStatusLine, promotionViewsLine } from './promotionTexts';

type PromotionLine = { status: string; views: string | null };

/** The paid promotions of one service: until when, and what they have brought. */
export function promotionLines(promotions: readonly ServicePromotion[]): PromotionLine[] {
  return promotions
    .map((promotion) => ({
      status: promotionStatusLine(promotion, isAr),
      views: promotionViewsLine(promotion, isAr),
    }))
    .filter(({ status }) => status !== '');
}

export function PromotionLines({ lines }: { lines: readonly PromotionLine[] }) {
  const styles = useThemedStyles(makeStyles);
  return lines.map(({ status, views }) => (
    <View key={status} style={styles.block}>
      <Icon name="sparkles" size={16} tone="warning" />
      <View style={styles.texts}>
        <FactsRow facts={status.split(' · ')} style={styles.status} />
        {views !== null && <Text style={styles.views}>{views}</Text>}
      </View>
    </View>
  ));
}

const makeStyles = (c: Palette) => ({
  block: {
    flexDirection: 'row',
    gap: spacing[2],
    padding: spacing[2],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
  },
  texts: { flex: 1 },
  status: { ...text.note(c), color: c.warning[700] },
  views: text.caption(c),
});
