import { isAr } from '@/core/words';
import { Input, type InputProps } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { useColors, useThemedStyles } from '@/ui/theme';
import { fonts } from '@/ui/tokens';
import { sanitizeOtpInput } from './otpInput';

const DIGIT_GAP = 10;

interface OtpFieldProps extends Omit<InputProps, 'onChangeText' | 'maxLength' | 'style'> {
  label: string;
  onChangeCode: (code: string) => void;
}

/** The field of a six-digit code, which takes what is typed or pasted in any form. */
export function OtpField({ onChangeCode, ...field }: OtpFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <Input
      placeholder="123456"
      placeholderTextColor={colors.neutral[400]}
      keyboardType="number-pad"
      autoComplete="one-time-code"
      textContentType="oneTimeCode"
      importantForAutofill="yes"
      forceLtr
      {...field}
      onChangeText={(text) => onChangeCode(sanitizeOtpInput(text))}
      style={[styles.digits, !field.value && styles.example]}
    />
  );
}

const makeStyles = (_colors: Palette) => ({
  digits: {
    minHeight: 60,
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 26,
    letterSpacing: DIGIT_GAP,
    textAlign: 'center',
    // The gap after the last digit would push the code off the middle.
    ...(isAr ? { paddingEnd: 16 + DIGIT_GAP } : { paddingStart: 16 + DIGIT_GAP }),
  },
  // An example that looked like a code would be taken for one.
  example: { fontFamily: fonts.arabicMobileRegular },
});
