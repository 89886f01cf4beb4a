import { View } from 'react-native';
import { Icon } from '../Icon';
import { useColors } from '../theme';

const STARS = [1, 2, 3, 4, 5];

type StarRowProps = {
  rating: number;
  size?: number;
  /** Read aloud for the whole row; without it the row stays silent. */
  label?: string;
};

export function StarRow({ rating, size = 14, label }: StarRowProps) {
  const colors = useColors();
  const spoken = label
    ? ({ accessible: true, role: 'img', accessibilityLabel: label } as const)
    : undefined;
  return (
    <View style={row} {...spoken}>
      {STARS.map((star) => (
        <Icon
          key={star}
          name="star"
          size={size}
          color={colors.warning[500]}
          filled={star <= rating}
        />
      ))}
    </View>
  );
}

const row = { flexDirection: 'row', alignItems: 'center', gap: 2 } as const;
