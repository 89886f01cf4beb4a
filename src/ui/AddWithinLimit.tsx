import { Text, View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { Button } from './Button';
import type { Palette } from './palettes';
import { text } from './text';
import { useThemedStyles } from './theme';
import { spacing } from './tokens';

type AddWithinLimitProps = {
  label: string;
  count: number;
  max: number;
  disabled: boolean;
  onPress: () => void;
};

/** At the foot of a person's own list: one more, as long as there is room. */
export function AddWithinLimit({ label, count, max, disabled, onPress }: AddWithinLimitProps) {
  const styles = useThemedStyles(makeStyles);
  const isFull = count >= max;
  const [have, most] = [formatCount(count), formatCount(max)];
  return (
    <View style={styles.foot}>
      <Button
        label={isFull ? t(`بلغت الحد الأقصى (${most})`, `Max ${most} reached`) : label}
        variant="outline"
        disabled={isFull || disabled}
        onPress={onPress}
      />
      <Text style={styles.count}>{t(`${have} من ${most}`, `${have} of ${most}`)}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  foot: { gap: spacing[2] },
  count: { ...text.note(c), textAlign: 'center' },
});
