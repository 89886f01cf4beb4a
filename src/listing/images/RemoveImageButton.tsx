import { View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { isConfirmed } from '@/ui/isConfirmed';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

type RemoveImageButtonProps = {
  /** Of the picture among the others, from 0. */
  place: number;
  disabled: boolean;
  onPress: () => void;
};

/** What a screen reader calls a picture of several. */
export function imageName(place: number): string {
  const number = formatCount(place + 1);
  return t(`الصورة ${number}`, `Image ${number}`);
}

/** A small mark at a picture's corner, with a finger's width around it. */
export function RemoveImageButton({ place, disabled, onPress }: RemoveImageButtonProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink
      accessibilityLabel={t('حذف الصورة', 'Remove image')}
      accessibilityHint={imageName(place)}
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

/** Before a picture goes that is saved already. */
export const askToRemovePicture = () =>
  isConfirmed({
    title: t('حذف الصورة', 'Remove image'),
    message: t('هل تريد حذف هذه الصورة؟', 'Remove this image?'),
    yes: t('حذف', 'Remove'),
    danger: true,
  });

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
