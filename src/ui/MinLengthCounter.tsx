import { Text, View } from 'react-native';
import { countOfLimit, formatCount, t } from '@/core/words';
import type { Palette } from './palettes';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { spacing } from './tokens';
import { visibleLength } from './visibleLength';

type MinLengthCounterProps = {
  text: string | null | undefined;
  min: number;
  /** False while a text that is too short is still accepted. */
  enforced?: boolean;
  testID?: string;
};

export function MinLengthCounter({ text, min, enforced = true, testID }: MinLengthCounterProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const length = visibleLength(text);
  const short = enforced ? colors.danger[600] : colors.neutral[500];
  return (
    <View style={styles.row}>
      <Text
        testID={testID}
        style={[styles.count, { color: length >= min ? colors.success[700] : short }]}
        maxFontSizeMultiplier={1.3}
        aria-label={t(
          `${formatCount(length)} من ${formatCount(min)} حرفاً على الأقل`,
          `${formatCount(length)} of at least ${formatCount(min)} characters`,
        )}
      >
        {countOfLimit(length, min)}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: spacing[1] },
  count: text.caption(c),
});
