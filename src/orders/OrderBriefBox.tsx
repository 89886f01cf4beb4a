import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { useOrderBrief } from './useOrderBrief';

const MOST_CHARACTERS = 5000;

type OrderBriefBoxProps = { orderId: string; sellerId: string };

/** Lets the buyer of a fresh order tell the seller what they need. */
export function OrderBriefBox({ orderId, sellerId }: OrderBriefBoxProps) {
  const styles = useThemedStyles(makeStyles);
  const brief = useOrderBrief(orderId, sellerId);
  if (brief.sent) return null;
  return (
    <View style={styles.box} testID="order-brief-box">
      <Text style={styles.title}>
        {t('اكتب تفاصيل طلبك للبائع', 'Write your order details for the seller')}
      </Text>
      <Input
        accessibilityLabel={t('تفاصيل طلبك', 'Your order details')}
        value={brief.text}
        onChangeText={brief.write}
        maxLength={MOST_CHARACTERS}
        editable={!brief.sending}
        errorText={brief.error ?? undefined}
        lines={4}
        testID="order-brief-input"
      />
      <View style={styles.foot}>
        <Button
          label={t('إرسال', 'Send')}
          size="sm"
          fullWidth={false}
          disabled={!brief.canSend}
          loading={brief.sending}
          onPress={() => void brief.send()}
          testID="order-brief-send"
        />
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: { ...cardFace(c), padding: spacing[4] },
  title: text.heading(c),
  foot: { alignItems: 'flex-start', marginTop: spacing[3] },
});
