import { Text, View } from 'react-native';
import { countOfLimit, formatCount, t, textEnd } from '@/core/words';
import { Input, type InputProps } from './Input';
import type { Palette } from './palettes';
import { text } from './text';
import { useThemedStyles } from './theme';
import { spacing } from './tokens';

type LongTextFieldProps = Omit<InputProps, 'value' | 'maxLength' | 'onChange' | 'onChangeText'> & {
  value: string;
  onChange: (value: string) => void;
  /** Characters that it takes. */
  max: number;
  /** Fewest characters that do, without the blanks around; said while there are fewer. */
  min?: number;
  /** The blanks around the text count for nothing. */
  trimmed?: boolean;
};

/** A field for sentences, and below it how much of its room is taken. */
export function LongTextField({
  value,
  onChange,
  max,
  min = 0,
  trimmed,
  lines = 5,
  ...field
}: LongTextFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const { length } = (trimmed ?? min > 0) ? value.trim() : value;
  const missing = length < min ? t(`  (الحدّ الأدنى ${formatCount(min)})`, `  (min ${min})`) : '';
  return (
    <View>
      <Input {...field} lines={lines} value={value} onChangeText={onChange} maxLength={max} />
      <Text style={styles.count} maxFontSizeMultiplier={1.3}>
        {countOfLimit(length, max) + missing}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  count: { ...text.caption(c), marginTop: spacing[1], textAlign: textEnd },
});
