import { Pressable, Text, View } from 'react-native';
import { acceptedCheckoutMethods, checkoutMethodsPhrase } from '@/checkout/checkoutMethods';
import { useCheckoutCapabilities } from '@/checkout/useCheckoutCapabilities';
import { useNavStore } from '@/core/navigation';
import { isAr, t, textStart } from '@/core/words';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { spacing, typeface } from '@/ui/tokens';

/** Tells a guest how they can pay, and that the money is safe until the work is there. */
export function GuestTrustRow() {
  const styles = useThemedStyles(makeStyles);
  const { available } = useCheckoutCapabilities();
  const methods = checkoutMethodsPhrase(available, isAr);
  const text =
    acceptedCheckoutMethods(available).length > 0
      ? t(
          `ادفع ب${methods}، ومبلغك محجوز حتى تقبل العمل`,
          `Pay with ${methods}, and your money is held until you accept the work`,
        )
      : t('مبلغك محجوز حتى تقبل العمل', 'Your money is held until you accept the work');
  return (
    <Pressable
      role="link"
      accessibilityLabel={text}
      accessibilityHint={t('يفتح شرح كيف يعمل نوفيل', 'Opens how Nuvel works')}
      testID="home-trust"
      onPress={() => useNavStore.getState().pushScreen('home', { kind: 'how_it_works' })}
      style={({ pressed }) => [styles.row, pressed && PRESSED_FX]}
    >
      <View style={styles.icon} aria-hidden>
        <Icon name="two-factor" size={16} tone="brand" />
      </View>
      <Text style={styles.text} maxFontSizeMultiplier={1.3}>
        {text}
      </Text>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    marginTop: spacing[2],
    paddingHorizontal: spacing[4],
  },
  icon: { width: 16, height: 16 },
  text: { flex: 1, ...typeface.regular(13), color: c.neutral[600], textAlign: textStart },
});
