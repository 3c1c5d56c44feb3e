import type { ComponentType } from 'preact';
import {
  Aperture,
  ArrowLeft,
  ArrowRight,
  ArrowUp,
  AtSign,
  Ban,
  Bell,
  BookOpen,
  Bookmark,
  Briefcase,
  Building2,
  Calendar,
  Camera,
  Check,
  ChevronDown,
  ChevronLeft,
  ChevronRight,
  ChevronUp,
  Circle,
  CircleAlert,
  CircleCheck,
  CircleHelp,
  CircleUserRound,
  CircleX,
  Clock,
  Copy,
  CreditCard,
  Crown,
  Download,
  Ellipsis,
  Eye,
  EyeOff,
  FileText,
  Flame,
  Funnel,
  Gift,
  GraduationCap,
  Headset,
  History,
  House,
  Image,
  Info,
  Lightbulb,
  Link,
  List,
  Lock,
  LogOut,
  Mail,
  MapPin,
  MessageCircle,
  MessageSquareText,
  Mic,
  Minus,
  Monitor,
  Moon,
  Navigation,
  Newspaper,
  Pencil,
  Phone,
  Plus,
  RefreshCw,
  RotateCcw,
  ScanLine,
  Search,
  Send,
  Settings,
  Share2,
  ShieldCheck,
  SlidersHorizontal,
  Smartphone,
  Smile,
  Sparkles,
  Star,
  Sun,
  SwitchCamera,
  ThumbsUp,
  Trash2,
  TriangleAlert,
  Upload,
  User,
  UserPlus,
  Users,
  Video,
  Wallet,
  X,
  ZoomIn,
  ZoomOut,
  Zap,
} from 'lucide-preact';
import { AlipayMark, WechatMark } from './brandMarks.tsx';

export interface GlyphProps {
  size?: number | string;
  color?: string;
  strokeWidth?: number;
  fill?: string;
  class?: string;
}

const icons = {
  // Ways through the app
  back: ChevronLeft,
  close: X,
  clear: CircleX,
  chevronRight: ChevronRight,
  chevronDown: ChevronDown,
  chevronUp: ChevronUp,
  arrowLeft: ArrowLeft,
  arrowRight: ArrowRight,
  arrowUp: ArrowUp,
  more: Ellipsis,
  home: House,
  list: List,
  // What a tap does
  search: Search,
  add: Plus,
  minus: Minus,
  edit: Pencil,
  trash: Trash2,
  copy: Copy,
  share: Share2,
  send: Send,
  upload: Upload,
  download: Download,
  refresh: RefreshCw,
  filter: Funnel,
  adjust: SlidersHorizontal,
  scan: ScanLine,
  camera: Camera,
  switchCamera: SwitchCamera,
  reset: RotateCcw,
  zoomIn: ZoomIn,
  zoomOut: ZoomOut,
  album: Image,
  video: Video,
  microphone: Mic,
  smile: Smile,
  like: ThumbsUp,
  block: Ban,
  logOut: LogOut,
  eye: Eye,
  eyeOff: EyeOff,
  // Marks and states
  check: Check,
  checkCircle: CircleCheck,
  circle: Circle,
  warning: CircleAlert,
  danger: TriangleAlert,
  info: Info,
  help: CircleHelp,
  hint: Lightbulb,
  star: Star,
  bookmark: Bookmark,
  hot: Flame,
  bolt: Zap,
  sparkles: Sparkles,
  lock: Lock,
  shield: ShieldCheck,
  bell: Bell,
  crown: Crown,
  gift: Gift,
  // People, places and times
  user: User,
  avatar: CircleUserRound,
  users: Users,
  addUser: UserPlus,
  company: Building2,
  briefcase: Briefcase,
  education: GraduationCap,
  location: MapPin,
  navigation: Navigation,
  calendar: Calendar,
  clock: Clock,
  history: History,
  // Ways to reach someone
  phone: Phone,
  mail: Mail,
  at: AtSign,
  chat: MessageCircle,
  greeting: MessageSquareText,
  support: Headset,
  link: Link,
  wechat: WechatMark,
  moments: Aperture,
  alipay: AlipayMark,
  // Things
  document: FileText,
  news: Newspaper,
  book: BookOpen,
  card: CreditCard,
  wallet: Wallet,
  computer: Monitor,
  mobile: Smartphone,
  settings: Settings,
  sun: Sun,
  moon: Moon,
} satisfies Record<string, ComponentType<GlyphProps>>;

export type IconName = keyof typeof icons;

export const iconNames = Object.keys(icons) as IconName[];

interface Props extends GlyphProps {
  name: IconName;
  /** Only for an icon that stands alone and says something; a button carries its own label. */
  label?: string;
}

export function Icon({ name, size = 20, strokeWidth = 1.75, label, class: classes = '', ...rest }: Props) {
  const Glyph = icons[name];
  return (
    <Glyph
      size={size}
      strokeWidth={strokeWidth}
      class={`shrink-0 ${classes}`}
      {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
      {...rest}
    />
  );
}
