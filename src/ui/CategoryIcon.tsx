import type { LucideIcon } from 'lucide-react-native';
import { Text } from 'react-native';

// Some of these emoji end in a variation selector; the server sends it, so it is part of the key.
const GLYPHS: Partial<Record<string, () => { default: LucideIcon }>> = {
  '\u{1F4BB}': () => require('lucide-react-native/icons/laptop'),
  '\u{1F3A8}': () => require('lucide-react-native/icons/palette'),
  '\u270D\uFE0F': () => require('lucide-react-native/icons/pen-line'),
  '\u{1F4CA}': () => require('lucide-react-native/icons/chart-column'),
  '\u{1F4BC}': () => require('lucide-react-native/icons/briefcase'),
  '\u{1F4DA}': () => require('lucide-react-native/icons/library'),
  '\u{1F3D7}\uFE0F': () => require('lucide-react-native/icons/building-2'),
  '\u{1F50A}': () => require('lucide-react-native/icons/music'),
  '\u{1F3B5}': () => require('lucide-react-native/icons/music'),
  '\u{1F3AC}': () => require('lucide-react-native/icons/clapperboard'),
  '\u{1F916}': () => require('lucide-react-native/icons/bot'),
  '\u{1F4F7}': () => require('lucide-react-native/icons/camera'),
  '\u{1F4B0}': () => require('lucide-react-native/icons/coins'),
  '\u{1F5C4}\uFE0F': () => require('lucide-react-native/icons/archive'),
  '\u{1F9ED}': () => require('lucide-react-native/icons/compass'),
  '\u2728': () => require('lucide-react-native/icons/sparkles'),
};

type CategoryIconProps = {
  /** The emoji that the server gives for the category. */
  icon: string | null | undefined;
  size?: number;
  color?: string;
  strokeWidth?: number;
};

export function CategoryIcon({ icon, size = 16, color, strokeWidth = 2 }: CategoryIconProps) {
  if (!icon) return null;
  const Glyph = Object.hasOwn(GLYPHS, icon) ? GLYPHS[icon]?.().default : undefined;
  if (Glyph) return <Glyph size={size} color={color} strokeWidth={strokeWidth} />;
  return (
    <Text style={{ fontSize: size, color }} aria-hidden>
      {icon}
    </Text>
  );
}
