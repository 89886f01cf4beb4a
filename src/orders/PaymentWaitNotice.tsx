import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';
import { paymentWaitMs, paymentWaitOver } from '@/checkout/unpaidOrderRules';
import { describePaymentWait } from '@/checkout/unpaidOrderTexts';
import { isAr } from '@/core/words';
import { announced } from '@/device/announced';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

/** The server's clock may be a little behind. */
const RESERVE_MS = 500;

/** An earlier payment page may still be open: says until when, and calls back then. */
export function PaymentWaitNotice({ retryAt, onDone }: { retryAt: string; onDone: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const end = useEffectEvent(onDone);
  useEffect(() => {
    const now = Date.now();
    if (paymentWaitOver(retryAt, now)) {
      end();
      return;
    }
    const timer = setTimeout(() => end(), paymentWaitMs(retryAt, now) + RESERVE_MS);
    return () => clearTimeout(timer);
  }, [retryAt]);
  return (
    <View style={styles.box} {...announced} testID="order-detail-payment-wait">
      <Text style={styles.text}>{describePaymentWait(retryAt, isAr)}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: { padding: spacing[3], borderRadius: radii.lg, backgroundColor: c.warning[50] },
  text: text.body(c),
});
