import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Icon, type IconProps } from './Icon';
import { PressLink } from './Press';
import { PRESSED_FX } from './pressStyles';

interface IconButtonProps extends Omit<IconProps, 'name'> {
  icon: IconProps['name'];
  /** What a screen reader calls it. */
  label: string;
  /** Whose button it is, where others on the page are called the same. */
  about?: string;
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
  about,
  onPress,
  disabled = false,
  style,
  testID,
  children,
  ...look
}: IconButtonProps) {
  return (
    <PressLink
      accessibilityLabel={label}
      accessibilityHint={about}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={[touchArea, style, disabled && PRESSED_FX]}
    >
      <Icon name={icon} {...look} />
      {children}
    </PressLink>
  );
}

const touchArea: ViewStyle = {
  width: 44,
  height: 44,
  alignItems: 'center',
  justifyContent: 'center',
  // The icon is no target of its own: a quick second press may miss its lines.
  pointerEvents: 'box-only',
};
