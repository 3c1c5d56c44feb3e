import {
  Check,
  ChevronDown,
  ChevronLeft,
  ChevronRight,
  CircleCheck,
  CircleX,
  MapPin,
  Pencil,
  Search,
  X,
} from 'lucide-preact';
import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import type { laterIcons } from './laterIcons.ts';

export interface GlyphProps {
  size?: number | string;
  color?: string;
  strokeWidth?: number;
  fill?: string;
  class?: string;
}

/** Those of the first screens. All others come in a file of their own, so that nobody waits for them at the start. */
export const firstIcons = {
  back: ChevronLeft,
  close: X,
  clear: CircleX,
  chevronRight: ChevronRight,
  chevronDown: ChevronDown,
  search: Search,
  edit: Pencil,
  check: Check,
  checkCircle: CircleCheck,
  location: MapPin,
} satisfies Record<string, ComponentType<GlyphProps>>;

export type IconName = keyof typeof firstIcons | keyof typeof laterIcons;

let icons: Partial<Record<IconName, ComponentType<GlyphProps>>> = firstIcons;

/** Also called once the first page stands, so that the next ones have their icons from the beginning. */
export async function loadLaterIcons(): Promise<void> {
  const { laterIcons } = await import('./laterIcons.ts');
  icons = { ...firstIcons, ...laterIcons };
}

/** Keeps the icon's place until its drawing is there. */
function AwaitedGlyph({ name, size, ...rest }: GlyphProps & { name: IconName }) {
  const [, redraw] = useState({});
  useEffect(() => {
    let shown = true;
    loadLaterIcons().then(
      () => shown && redraw({}),
      () => {},
    );
    return () => {
      shown = false;
    };
  }, []);
  const Glyph = icons[name];
  return Glyph ? <Glyph size={size} {...rest} /> : <svg width={size} height={size} class={rest.class} />;
}

interface Props extends GlyphProps {
  name: IconName;
  /** Only for an icon that stands alone and says something; a button carries its own label. */
  label?: string;
}

export function Icon({ name, size = 20, strokeWidth = 1.75, label, class: classes = '', ...rest }: Props) {
  const look = {
    size,
    strokeWidth,
    class: `shrink-0 ${classes}`,
    ...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true }),
    ...rest,
  };
  const Glyph = icons[name];
  return Glyph ? <Glyph {...look} /> : <AwaitedGlyph name={name} {...look} />;
}
