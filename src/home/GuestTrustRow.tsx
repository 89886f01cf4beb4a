import { Text, View } from 'react-native';
import {
  type AvailableMethods,
  acceptedCheckoutMethods,
  checkoutMethodsPhrase,
} from '@/checkout/checkoutMethods';
import { useCheckoutCapabilities } from '@/checkout/useCheckoutCapabilities';
import { useNavStore } from '@/core/navigation';
import { isAr, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { limitedGrowth } from '@/ui/linesHeight';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';

/** Tells a guest how they can pay, and that the money is safe until the work is there. */
export function GuestTrustRow() {
  const styles = useThemedStyles(makeStyles);
  const { available } = useCheckoutCapabilities();
  const promise = promiseText(available);
  const words = limitedGrowth(styles.text, 1.3);
  return (
    <PressLink
      role="link"
      accessibilityLabel={promise}
      accessibilityHint={t('يفتح شرح كيف يعمل نوفيل', 'Opens how Nuvel works')}
      testID="home-trust"
      onPress={() => useNavStore.getState().pushScreen('home', { kind: 'how_it_works' })}
      style={styles.row}
    >
      <View style={styles.icon} aria-hidden>
        <Icon name="two-factor" size={16} tone="brand" />
      </View>
      <View style={styles.texts}>
        {/* The methods come late: their room is kept from the start. */}
        <Text {...words} style={[words.style, styles.room]} aria-hidden>
          {LONGEST_PROMISE}
        </Text>
        {/* Other words, not the first ones moved: with a key they stand anew. */}
        <Text key={promise} {...words} style={[words.style, styles.shown]}>
          {promise}
        </Text>
      </View>
    </PressLink>
  );
}

function promiseText(available: AvailableMethods): string {
  if (acceptedCheckoutMethods(available).length === 0) {
    return t('مبلغك محجوز حتى تقبل العمل', 'Your money is held until you accept the work');
  }
  const methods = checkoutMethodsPhrase(available, isAr);
  return t(
    `ادفع ب${methods}، ومبلغك محجوز حتى تقبل العمل`,
    `Pay with ${methods}, and your money is held until you accept the work`,
  );
}

const LONGEST_PROMISE = promiseText({ qi_card: true, zain_cash: true, switch: true, fib: false });

const makeStyles = (c: Palette) => ({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    gap: spacing[2],
    marginTop: spacing[2],
    paddingHorizontal: PAGE_SIDE,
  },
  // In line with the first line of the text.
  icon: { paddingTop: 3 },
  // The words change while a finger may lie on them: the press is the row's.
  texts: { flex: 1, pointerEvents: 'none' },
  text: text.note(c),
  room: { opacity: 0 },
  shown: { position: 'absolute', top: 0, start: 0, end: 0 },
});
