import type { LucideIcon } from 'lucide-react-native';
import Archive from 'lucide-react-native/icons/archive';
import Bot from 'lucide-react-native/icons/bot';
import Briefcase from 'lucide-react-native/icons/briefcase';
import Building from 'lucide-react-native/icons/building-2';
import Camera from 'lucide-react-native/icons/camera';
import ChartColumn from 'lucide-react-native/icons/chart-column';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Coins from 'lucide-react-native/icons/coins';
import Compass from 'lucide-react-native/icons/compass';
import Laptop from 'lucide-react-native/icons/laptop';
import Library from 'lucide-react-native/icons/library';
import Music from 'lucide-react-native/icons/music';
import PaletteGlyph from 'lucide-react-native/icons/palette';
import PenLine from 'lucide-react-native/icons/pen-line';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { Text } from 'react-native';

// Some of these emoji end in a variation selector; the server sends it, so it is part of the key.
const GLYPHS: Partial<Record<string, LucideIcon>> = {
  '\u{1F4BB}': Laptop,
  '\u{1F3A8}': PaletteGlyph,
  '\u270D\uFE0F': PenLine,
  '\u{1F4CA}': ChartColumn,
  '\u{1F4BC}': Briefcase,
  '\u{1F4DA}': Library,
  '\u{1F3D7}\uFE0F': Building,
  '\u{1F50A}': Music,
  '\u{1F3B5}': Music,
  '\u{1F3AC}': Clapperboard,
  '\u{1F916}': Bot,
  '\u{1F4F7}': Camera,
  '\u{1F4B0}': Coins,
  '\u{1F5C4}\uFE0F': Archive,
  '\u{1F9ED}': Compass,
  '\u2728': Sparkles,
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
  const Glyph = Object.hasOwn(GLYPHS, icon) ? GLYPHS[icon] : undefined;
  if (Glyph) return <Glyph size={size} color={color} strokeWidth={strokeWidth} />;
  return (
    <Text style={{ fontSize: size, color }} aria-hidden>
      {icon}
    </Text>
  );
}
