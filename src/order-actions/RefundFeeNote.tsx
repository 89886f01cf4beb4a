import { Text } from 'react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { isAr } from '@/core/words';
import { wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { useOrderPart } from './orderRead';
import { type Party, refundFeeLine } from './refundFee';

type RefundFeeNoteProps = { orderId: string; cause: Party; viewer: Party };

/** How much goes back, and who bears the payment fee; nothing while that isn't known. */
export function RefundFeeNote({ orderId, cause, viewer }: RefundFeeNoteProps) {
  const styles = useThemedStyles(makeStyles);
  const preview = useOrderPart(orderId, 'refund-fee', true, () =>
    servicesApi.getRefundFeePreview(orderId),
  );
  const line = preview && refundFeeLine(preview, cause, viewer, isAr);
  return line ? (
    <Text style={styles.line} testID="refund-fee-note">
      {wholeAmounts(line)}
    </Text>
  ) : null;
}

const makeStyles = (c: Palette) => ({ line: text.label(c) });
