import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { Icon, type IconProps } from './Icon';
import { PRESSED_FX } from './pressStyles';

interface IconButtonProps extends Omit<IconProps, 'name'> {
  icon: IconProps['name'];
  /** What a screen reader calls it. */
  label: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** What lies over the icon, such as a count. */
  children?: ReactNode;
}

/** A button that shows only an icon. */
export function IconButton({
  icon,
  label,
  onPress,
  disabled = false,
  style,
  testID,
  children,
  ...look
}: IconButtonProps) {
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={({ pressed }) => [touchArea, style, (pressed || disabled) && PRESSED_FX]}
    >
      <Icon name={icon} {...look} />
      {children}
    </Pressable>
  );
}

const touchArea: ViewStyle = {
  width: 44,
  height: 44,
  alignItems: 'center',
  justifyContent: 'center',
};
