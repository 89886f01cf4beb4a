import { Text } from 'react-native';
import { t } from '@/core/words';
import { BackChevron } from './BackChevron';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { text } from './text';
import { useThemedStyles } from './theme';
import { spacing } from './tokens';

type HeaderBackProps = {
  onPress: () => void;
  /** Where it leads; shown where no title stands beside it. */
  label?: string;
  labelShown?: boolean;
  testID?: string;
};

/** The way back in a header of any kind, always at the same place. */
export function HeaderBack({
  onPress,
  label = t('رجوع', 'Back'),
  labelShown = false,
  testID,
}: HeaderBackProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink accessibilityLabel={label} testID={testID} onPress={onPress} style={styles.back}>
      <BackChevron tone={labelShown ? 'brand' : 'neutral'} />
      {labelShown && (
        <Text style={styles.label} numberOfLines={1}>
          {label}
        </Text>
      )}
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    minWidth: 44,
    minHeight: 44,
    paddingEnd: spacing[2],
  },
  label: { ...text.item(c), color: c.brand[600] },
});
