import { View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import { useColors } from '@/ui/theme';

const STARS = [1, 2, 3, 4, 5];
const ICON_SIZES = { large: 36, medium: 24 };
const TOUCH = 44;

type StarInputProps = {
  /** What is judged. */
  label: string;
  /** 0 while no star is chosen. */
  value: number;
  onChange: (stars: number) => void;
  size?: keyof typeof ICON_SIZES;
  disabled?: boolean;
};

/** One to five stars to choose from. */
export function StarInput({
  label,
  value,
  onChange,
  size = 'medium',
  disabled = false,
}: StarInputProps) {
  const colors = useColors();
  const iconSize = ICON_SIZES[size];
  return (
    <View style={row} role="group" aria-label={label} importantForAccessibility="no">
      {STARS.map((star) => {
        const filled = star <= value;
        return (
          <PressLink
            key={star}
            accessibilityLabel={starsLabel(star)}
            accessibilityHint={label}
            aria-selected={star === value}
            disabled={disabled}
            onPress={() => onChange(star)}
            style={[touch, { minWidth: Math.max(TOUCH, iconSize + 12) }]}
          >
            <Icon
              name="star"
              size={iconSize}
              color={filled ? colors.warning[600] : colors.neutral[500]}
              filled={filled}
            />
          </PressLink>
        );
      })}
    </View>
  );
}

function starsLabel(stars: number): string {
  const arabic = { 1: 'نجمة واحدة', 2: 'نجمتان' }[stars] ?? `${formatCount(stars)} نجوم`;
  return t(arabic, stars === 1 ? '1 star' : `${stars} stars`);
}

const row = { flexDirection: 'row' } as const;
const touch = { minHeight: TOUCH, alignItems: 'center', justifyContent: 'center' } as const;
