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

const glyph =
  (drawing: string) =>
  ({ size, color = 'currentColor', strokeWidth, ...look }: GlyphProps) => (
    <svg
      aria-hidden="true"
      viewBox="0 0 24 24"
      width={size}
      height={size}
      fill="none"
      stroke={color}
      stroke-width={strokeWidth}
      stroke-linecap="round"
      stroke-linejoin="round"
      {...look}
    >
      <path d={drawing} />
    </svg>
  );

/**
 * Those of the first screens. All others come in a file of their own, with the library that draws them, so that nobody
 * waits for them at the start.
 */
export const firstIcons = {
  back: glyph('M15 18l-6-6 6-6'),
  close: glyph('M18 6 6 18M6 6l12 12'),
  clear: glyph('M2 12a10 10 0 1 0 20 0a10 10 0 1 0-20 0M15 9l-6 6M9 9l6 6'),
  chevronRight: glyph('M9 18l6-6-6-6'),
  chevronDown: glyph('M6 9l6 6 6-6'),
  search: glyph('M21 21l-4.34-4.34M3 11a8 8 0 1 0 16 0a8 8 0 1 0-16 0'),
  edit: glyph(
    'M21.174 6.812a1 1 0 0 0-3.986-3.987L3.842 16.174a2 2 0 0 0-.5.83l-1.321 4.352a.5.5 0 0 0 .623.622l4.353-1.32a2 2 0 0 0 .83-.497zM15 5l4 4',
  ),
  check: glyph('M20 6 9 17l-5-5'),
  checkCircle: glyph('M2 12a10 10 0 1 0 20 0a10 10 0 1 0-20 0M16 9l-5.5 5.5L8 12'),
  location: glyph(
    'M20 10c0 4.993-5.539 10.193-7.399 11.799a1 1 0 0 1-1.202 0C9.539 20.193 4 14.993 4 10a8 8 0 0 1 16 0M9 10a3 3 0 1 0 6 0a3 3 0 1 0-6 0',
  ),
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
    'aria-hidden': !label || undefined,
    ...(label && { role: 'img', 'aria-label': label }),
    ...rest,
  };
  const Glyph = icons[name];
  return Glyph ? <Glyph {...look} /> : <AwaitedGlyph name={name} {...look} />;
}
