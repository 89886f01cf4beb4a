import type { Ref } from 'react';
import { Text, View } from 'react-native';
import type { Delivery } from '@/core/records/orders';
import { contentAlign, formatCount, t } from '@/core/words';
import { RequirementFileList } from '@/files/RequirementFileList';
import { mediaUrl } from '@/ui/mediaUrls';
import { wholeAmounts } from '@/ui/money';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { deliveryFileLabel } from './deliveryList';
import { OrderSection } from './OrderSection';
import { orderMoment } from './orderTexts';

type DeliveriesSectionProps = { deliveries: readonly Delivery[]; titleRef: Ref<Text> };

/** The work that was handed over, the newest first. */
export function DeliveriesSection({ deliveries, titleRef }: DeliveriesSectionProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <OrderSection title={t('التسليمات', 'Deliveries')} titleRef={titleRef}>
      {deliveries.length === 0 && (
        <Text style={styles.text}>{t('لا توجد تسليمات بعد.', 'No deliveries yet.')}</Text>
      )}
      {deliveries.map((delivery, index) => (
        <View key={delivery.id} style={index > 0 && styles.next}>
          <OneDelivery delivery={delivery} />
        </View>
      ))}
    </OrderSection>
  );
}

function OneDelivery({ delivery }: { delivery: Delivery }) {
  const styles = useThemedStyles(makeStyles);
  const { revision_number: revision = 0, message, files, created_at } = delivery;
  return (
    <>
      <View style={styles.head}>
        <View style={styles.which}>
          <Text style={styles.title}>
            {t(`التسليم رقم ${formatCount(revision + 1)}`, `Delivery ${revision + 1}`)}
          </Text>
          {revision > 0 && (
            <Pill label={t(`تعديل ${formatCount(revision)}`, `Revision ${revision}`)} />
          )}
        </View>
        <Text style={styles.date}>{wholeAmounts(orderMoment(created_at))}</Text>
      </View>
      <SelectableText style={[styles.text, { textAlign: contentAlign(message) }]}>
        {message}
      </SelectableText>
      <RequirementFileList
        files={files
          .filter((url) => mediaUrl(url))
          .map((url) => ({ url, filename: deliveryFileLabel(url) }))}
      />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  next: {
    marginTop: spacing[2],
    paddingTop: spacing[4],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  // A date that has no room at the end stands below the title.
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[2],
  },
  which: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing[2],
    maxWidth: '100%',
  },
  title: text.item(c),
  date: text.caption(c),
  text: text.body(c),
});
