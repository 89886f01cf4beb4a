import type { LucideIcon } from 'lucide-react-native';
import { isAr } from '@/core/words';
import { lightColors, type Palette } from './palettes';
import { useColors } from './theme';

// Each glyph comes from its own file, as the package's entry would bring all of them along, and is
// loaded when it is first drawn: start-up needs a dozen of them.
const GLYPHS = {
  // Tabs
  home: () => require('lucide-react-native/icons/house'),
  browse: () => require('lucide-react-native/icons/search'),
  orders: () => require('lucide-react-native/icons/shopping-bag'),
  bag: () => require('lucide-react-native/icons/shopping-bag'),
  inbox: () => require('lucide-react-native/icons/messages-square'),
  profile: () => require('lucide-react-native/icons/circle-user-round'),
  // Account and settings
  edit: () => require('lucide-react-native/icons/square-pen'),
  mail: () => require('lucide-react-native/icons/mail'),
  bell: () => require('lucide-react-native/icons/bell'),
  'bell-off': () => require('lucide-react-native/icons/bell-off'),
  globe: () => require('lucide-react-native/icons/globe'),
  lock: () => require('lucide-react-native/icons/lock'),
  'two-factor': () => require('lucide-react-native/icons/shield-check'),
  sessions: () => require('lucide-react-native/icons/smartphone'),
  phone: () => require('lucide-react-native/icons/smartphone'),
  blocked: () => require('lucide-react-native/icons/user-round-x'),
  eye: () => require('lucide-react-native/icons/eye'),
  'eye-off': () => require('lucide-react-native/icons/eye-off'),
  help: () => require('lucide-react-native/icons/circle-question-mark'),
  terms: () => require('lucide-react-native/icons/scroll-text'),
  privacy: () => require('lucide-react-native/icons/shield'),
  book: () => require('lucide-react-native/icons/book-open'),
  share: () => require('lucide-react-native/icons/share-2'),
  // Work and money
  services: () => require('lucide-react-native/icons/layers'),
  portfolio: () => require('lucide-react-native/icons/briefcase'),
  business: () => require('lucide-react-native/icons/briefcase'),
  reviews: () => require('lucide-react-native/icons/star'),
  star: () => require('lucide-react-native/icons/star'),
  favorites: () => require('lucide-react-native/icons/heart'),
  'quick-replies': () => require('lucide-react-native/icons/message-square-quote'),
  contracts: () => require('lucide-react-native/icons/file-pen-line'),
  projects: () => require('lucide-react-native/icons/folder-kanban'),
  'post-project': () => require('lucide-react-native/icons/file-plus'),
  proposals: () => require('lucide-react-native/icons/send'),
  'find-work': () => require('lucide-react-native/icons/file-search'),
  'find-freelancers': () => require('lucide-react-native/icons/user-round-search'),
  earnings: () => require('lucide-react-native/icons/wallet'),
  payout: () => require('lucide-react-native/icons/credit-card'),
  bank: () => require('lucide-react-native/icons/landmark'),
  cash: () => require('lucide-react-native/icons/banknote'),
  cart: () => require('lucide-react-native/icons/shopping-cart'),
  package: () => require('lucide-react-native/icons/package'),
  dispute: () => require('lucide-react-native/icons/scale'),
  handshake: () => require('lucide-react-native/icons/handshake'),
  gift: () => require('lucide-react-native/icons/gift'),
  // Messages and media
  message: () => require('lucide-react-native/icons/message-circle'),
  support: () => require('lucide-react-native/icons/headset'),
  attach: () => require('lucide-react-native/icons/paperclip'),
  image: () => require('lucide-react-native/icons/image'),
  camera: () => require('lucide-react-native/icons/camera'),
  play: () => require('lucide-react-native/icons/play'),
  palette: () => require('lucide-react-native/icons/palette'),
  clipboard: () => require('lucide-react-native/icons/clipboard-list'),
  link: () => require('lucide-react-native/icons/link'),
  'check-double': () => require('lucide-react-native/icons/check-check'),
  // Status and hints
  check: () => require('lucide-react-native/icons/check'),
  circle: () => require('lucide-react-native/icons/circle'),
  alert: () => require('lucide-react-native/icons/circle-alert'),
  warning: () => require('lucide-react-native/icons/triangle-alert'),
  info: () => require('lucide-react-native/icons/info'),
  siren: () => require('lucide-react-native/icons/siren'),
  'search-off': () => require('lucide-react-native/icons/search-x'),
  idea: () => require('lucide-react-native/icons/lightbulb'),
  sparkles: () => require('lucide-react-native/icons/sparkles'),
  timer: () => require('lucide-react-native/icons/timer'),
  hourglass: () => require('lucide-react-native/icons/hourglass'),
  bolt: () => require('lucide-react-native/icons/zap'),
  revision: () => require('lucide-react-native/icons/refresh-cw'),
  'thumbs-up': () => require('lucide-react-native/icons/thumbs-up'),
  'thumbs-down': () => require('lucide-react-native/icons/thumbs-down'),
  close: () => require('lucide-react-native/icons/x'),
  more: () => require('lucide-react-native/icons/ellipsis-vertical'),
  // Direction
  'chevron-left': () => require('lucide-react-native/icons/chevron-left'),
  'chevron-right': () => require('lucide-react-native/icons/chevron-right'),
  'arrow-left': () => require('lucide-react-native/icons/arrow-left'),
  'arrow-right': () => require('lucide-react-native/icons/arrow-right'),
  'chevron-down': () => require('lucide-react-native/icons/chevron-down'),
  'chevron-up': () => require('lucide-react-native/icons/chevron-up'),
  // Forward is where reading goes; the other names point the physical way.
  'chevron-forward': () =>
    isAr
      ? require('lucide-react-native/icons/chevron-left')
      : require('lucide-react-native/icons/chevron-right'),
  'arrow-forward': () =>
    isAr
      ? require('lucide-react-native/icons/arrow-left')
      : require('lucide-react-native/icons/arrow-right'),
  external: () =>
    isAr
      ? require('lucide-react-native/icons/square-arrow-out-up-left')
      : require('lucide-react-native/icons/square-arrow-out-up-right'),
} satisfies Record<string, () => { default: LucideIcon }>;

export type IconName = keyof typeof GLYPHS;
export const ICON_NAMES = Object.keys(GLYPHS) as IconName[];

const TONES = {
  default: (c: Palette) => c.neutral[700],
  faint: (c: Palette) => c.neutral[400],
  subtle: (c: Palette) => c.neutral[500],
  muted: (c: Palette) => c.neutral[600],
  strong: (c: Palette) => c.neutral[800],
  brand: (c: Palette) => c.brand[600],
  'brand-dark': (c: Palette) => c.brand[700],
  success: (c: Palette) => c.success[700],
  danger: (c: Palette) => c.danger[600],
  warning: (c: Palette) => c.warning[700],
  inverse: (c: Palette) => c.onFill.text,
  // Fills are the same in both palettes, and so is what lies on them.
  'inverse-soft': () => lightColors.brand[100],
};

export type IconTone = keyof typeof TONES;
export const ICON_TONES = Object.keys(TONES) as IconTone[];

export function toneColor(colors: Palette, tone?: IconTone): string {
  return ((tone && TONES[tone]) ?? TONES.default)(colors);
}

export interface IconProps {
  name: IconName;
  size?: number;
  /** Wins over `tone`. */
  color?: string;
  tone?: IconTone;
  strokeWidth?: number;
  filled?: boolean;
}

export function Icon({
  name,
  size = 22,
  color,
  tone = 'default',
  strokeWidth = 2,
  filled = false,
}: IconProps) {
  const colors = useColors();
  const Glyph = GLYPHS[name]().default;
  const drawn = color ?? toneColor(colors, tone);
  return (
    <Glyph size={size} color={drawn} strokeWidth={strokeWidth} fill={filled ? drawn : 'none'} />
  );
}
