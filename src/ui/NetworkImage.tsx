import type { ComponentChildren, CSSProperties } from 'preact';
import { useState } from 'preact/hooks';
import { relayed } from '../platform/http.ts';
import { firstCharacters } from '../records/characters.ts';

interface Props {
  src: string | null | undefined;
  /** Says what the picture shows; without it the picture is decoration. */
  alt?: string;
  /** Gives the size: the picture fills this box, so nothing moves when it arrives. */
  class?: string;
  style?: CSSProperties;
  fit?: 'cover' | 'contain';
  /** Stands while the picture loads, and when it can't be had unless there is a `fallback`. */
  placeholder?: ComponentChildren;
  fallback?: ComponentChildren;
}

/** A remote picture in a box of its own size. */
export function NetworkImage({ src, class: box = 'size-full', style, ...picture }: Props) {
  return (
    <div class={`relative shrink-0 overflow-hidden ${box}`} style={style}>
      <Picture key={src} src={src} {...picture} />
    </div>
  );
}

function Picture({
  src,
  alt = '',
  fit = 'cover',
  placeholder,
  fallback = placeholder,
}: Omit<Props, 'class' | 'style'>) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>(src ? 'loading' : 'failed');
  return (
    <>
      {state !== 'shown' && (
        <div class="absolute inset-0">{(state === 'failed' ? fallback : placeholder) ?? <Blank />}</div>
      )}
      {src && state !== 'failed' && (
        <img
          src={relayed(src)}
          alt={alt}
          loading="lazy"
          decoding="async"
          draggable={false}
          class={`absolute inset-0 size-full ${fit === 'cover' ? 'object-cover' : 'object-contain'}`}
          onLoad={() => setState('shown')}
          onError={() => setState('failed')}
        />
      )}
    </>
  );
}

/** For the cards of long lists: one element, which stays a plain square when there is no picture. */
export const Thumbnail = ({ src, class: box }: { src: string | null | undefined; class: string }) => (
  <span
    class={`shrink-0 bg-second bg-cover bg-center ${box}`}
    style={src ? { backgroundImage: `url(${JSON.stringify(relayed(src))})` } : undefined}
  />
);

const Blank = () => <div class="size-full bg-second" />;

interface AvatarProps {
  src: string | null | undefined;
  /** Its first letter stands in for a picture that is missing. */
  name?: string | null;
  size: number;
  /** People are round, companies are squares with soft corners. */
  shape?: 'round' | 'square';
}

/** Decoration: the name stands beside it. */
export function Avatar({ src, name, size, shape = 'round' }: AvatarProps) {
  const letter = firstCharacters(name?.trim() ?? '', 1);
  const initial = (
    <div
      aria-hidden="true"
      class="size-full flex items-center justify-center bg-tint text-link font-medium"
      style={{ fontSize: size * 0.42 }}
    >
      {letter}
    </div>
  );
  return (
    <NetworkImage
      src={src}
      class={shape === 'round' ? 'rounded-full' : 'rounded-8'}
      style={{ width: size, height: size }}
      fallback={initial}
    />
  );
}
