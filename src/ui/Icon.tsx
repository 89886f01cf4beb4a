import type { LucideIcon } from 'lucide-react-native';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Banknote from 'lucide-react-native/icons/banknote';
import Bell from 'lucide-react-native/icons/bell';
import BellOff from 'lucide-react-native/icons/bell-off';
import BookOpen from 'lucide-react-native/icons/book-open';
import Briefcase from 'lucide-react-native/icons/briefcase';
import Camera from 'lucide-react-native/icons/camera';
import Check from 'lucide-react-native/icons/check';
import CheckCheck from 'lucide-react-native/icons/check-check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Circle from 'lucide-react-native/icons/circle';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import CircleUserRound from 'lucide-react-native/icons/circle-user-round';
import ClipboardList from 'lucide-react-native/icons/clipboard-list';
import CreditCard from 'lucide-react-native/icons/credit-card';
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import FilePenLine from 'lucide-react-native/icons/file-pen-line';
import FilePlus from 'lucide-react-native/icons/file-plus';
import FileSearch from 'lucide-react-native/icons/file-search';
import FolderKanban from 'lucide-react-native/icons/folder-kanban';
import Gift from 'lucide-react-native/icons/gift';
import Globe from 'lucide-react-native/icons/globe';
import Handshake from 'lucide-react-native/icons/handshake';
import Headset from 'lucide-react-native/icons/headset';
import Heart from 'lucide-react-native/icons/heart';
import Hourglass from 'lucide-react-native/icons/hourglass';
import House from 'lucide-react-native/icons/house';
import Image from 'lucide-react-native/icons/image';
import Info from 'lucide-react-native/icons/info';
import Landmark from 'lucide-react-native/icons/landmark';
import Layers from 'lucide-react-native/icons/layers';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import Link from 'lucide-react-native/icons/link';
import Lock from 'lucide-react-native/icons/lock';
import Mail from 'lucide-react-native/icons/mail';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessageSquareQuote from 'lucide-react-native/icons/message-square-quote';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Package from 'lucide-react-native/icons/package';
import PaletteGlyph from 'lucide-react-native/icons/palette';
import Paperclip from 'lucide-react-native/icons/paperclip';
import Play from 'lucide-react-native/icons/play';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Scale from 'lucide-react-native/icons/scale';
import ScrollText from 'lucide-react-native/icons/scroll-text';
import Search from 'lucide-react-native/icons/search';
import SearchX from 'lucide-react-native/icons/search-x';
import Send from 'lucide-react-native/icons/send';
import Share2 from 'lucide-react-native/icons/share-2';
import Shield from 'lucide-react-native/icons/shield';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import Siren from 'lucide-react-native/icons/siren';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Sparkles from 'lucide-react-native/icons/sparkles';
import SquareArrowOutUpLeft from 'lucide-react-native/icons/square-arrow-out-up-left';
import SquareArrowOutUpRight from 'lucide-react-native/icons/square-arrow-out-up-right';
import SquarePen from 'lucide-react-native/icons/square-pen';
import Star from 'lucide-react-native/icons/star';
import ThumbsDown from 'lucide-react-native/icons/thumbs-down';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import Timer from 'lucide-react-native/icons/timer';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import UserRoundSearch from 'lucide-react-native/icons/user-round-search';
import UserRoundX from 'lucide-react-native/icons/user-round-x';
import Wallet from 'lucide-react-native/icons/wallet';
import X from 'lucide-react-native/icons/x';
import Zap from 'lucide-react-native/icons/zap';
import { isAr } from '@/core/words';
import { lightColors, type Palette } from './palettes';
import { useColors } from './theme';

// Each glyph comes from its own file: the package's entry would bring all of them along.
const GLYPHS = {
  // Tabs
  home: House,
  browse: Search,
  orders: ShoppingBag,
  bag: ShoppingBag,
  inbox: MessagesSquare,
  profile: CircleUserRound,
  // Account and settings
  edit: SquarePen,
  mail: Mail,
  bell: Bell,
  'bell-off': BellOff,
  globe: Globe,
  lock: Lock,
  'two-factor': ShieldCheck,
  sessions: Smartphone,
  phone: Smartphone,
  blocked: UserRoundX,
  eye: Eye,
  'eye-off': EyeOff,
  help: CircleQuestionMark,
  terms: ScrollText,
  privacy: Shield,
  book: BookOpen,
  share: Share2,
  // Work and money
  services: Layers,
  portfolio: Briefcase,
  business: Briefcase,
  reviews: Star,
  star: Star,
  favorites: Heart,
  'quick-replies': MessageSquareQuote,
  contracts: FilePenLine,
  projects: FolderKanban,
  'post-project': FilePlus,
  proposals: Send,
  'find-work': FileSearch,
  'find-freelancers': UserRoundSearch,
  earnings: Wallet,
  payout: CreditCard,
  bank: Landmark,
  cash: Banknote,
  cart: ShoppingCart,
  package: Package,
  dispute: Scale,
  handshake: Handshake,
  gift: Gift,
  // Messages and media
  message: MessageCircle,
  support: Headset,
  attach: Paperclip,
  image: Image,
  camera: Camera,
  play: Play,
  palette: PaletteGlyph,
  clipboard: ClipboardList,
  link: Link,
  'check-double': CheckCheck,
  // Status and hints
  check: Check,
  circle: Circle,
  alert: CircleAlert,
  warning: TriangleAlert,
  info: Info,
  siren: Siren,
  'search-off': SearchX,
  idea: Lightbulb,
  sparkles: Sparkles,
  timer: Timer,
  hourglass: Hourglass,
  bolt: Zap,
  revision: RefreshCw,
  'thumbs-up': ThumbsUp,
  'thumbs-down': ThumbsDown,
  close: X,
  more: EllipsisVertical,
  // Direction
  'chevron-left': ChevronLeft,
  'chevron-right': ChevronRight,
  'arrow-left': ArrowLeft,
  'arrow-right': ArrowRight,
  'chevron-down': ChevronDown,
  'chevron-up': ChevronUp,
  // Forward is where reading goes; the other names point the physical way.
  'chevron-forward': isAr ? ChevronLeft : ChevronRight,
  'arrow-forward': isAr ? ArrowLeft : ArrowRight,
  external: isAr ? SquareArrowOutUpLeft : SquareArrowOutUpRight,
} satisfies Record<string, LucideIcon>;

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
  const Glyph = GLYPHS[name];
  const drawn = color ?? toneColor(colors, tone);
  return (
    <Glyph size={size} color={drawn} strokeWidth={strokeWidth} fill={filled ? drawn : 'none'} />
  );
}
