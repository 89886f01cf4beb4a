import { View } from 'react-native';
import { t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

type RemoveImageButtonProps = { disabled: boolean; onPress: () => void };

/** A small mark at a picture's corner, with a finger's width around it. */
export function RemoveImageButton({ disabled, onPress }: RemoveImageButtonProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink
      accessibilityLabel={t('حذف الصورة', 'Remove image')}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={styles.area}
    >
      <View style={styles.mark}>
        <Icon name="close" size={14} tone="inverse" />
      </View>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  area: {
    position: 'absolute',
    top: -spacing[3],
    end: -spacing[3],
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mark: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.fill.danger,
  },
});
