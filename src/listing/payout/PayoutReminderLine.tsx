import { Text } from 'react-native';
import { t } from '@/core/words';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts } from '@/ui/tokens';

type PayoutReminderLineProps = {
  onPress: () => void;
  testIDPrefix: 'create-service' | 'edit-service';
};

/** A listing can be sent before its seller has said how they want to be paid. */
export function PayoutReminderLine({ onPress, testIDPrefix }: PayoutReminderLineProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink role="link" onPress={onPress} style={LINK_HIT} testID={`${testIDPrefix}-payout-cta`}>
      <Text style={styles.line} testID={`${testIDPrefix}-payout-banner`}>
        {t(
          'تقدر تنشر خدمتك الآن، وتضيف وسيلة استلام الأرباح لما تحب تستلم.',
          "Send your service for review now. Add how you get paid whenever you're ready to withdraw.",
        )}{' '}
        <Text style={styles.action}>{t('إعداد الحساب', 'Set it up')}</Text>
      </Text>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  line: text.note(c),
  action: { fontFamily: fonts.arabicMobileSemiBold, color: c.brand[600] },
});
