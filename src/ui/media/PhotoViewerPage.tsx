/*
 * Shows one picture over the whole screen, to be moved, zoomed up to five times and closed by a
 * tap. A remote picture has its address from the first render, while a local path is first turned
 * into one by Files. Finger movements change x, y and scale, and each change passes through
 * placeWithin before it is drawn. The flight from the tapped element animates the wrapper, so it
 * doesn't disturb the transform on the image itself.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import { relayed } from '../../platform/http.ts';
import { Icon } from '../Icon.tsx';
import { Spinner } from '../Spinner.tsx';
import { ThemedStatusBar } from '../ThemedStatusBar.tsx';
import { useFingers } from './useFingers.ts';

interface Props {
  /** The address of a remote picture, or the path of a local one. */
  image: string;
  /** The picture grows out of the element that carries this text as `data-hero`. */
  heroTag?: string;
}

const MAX_SCALE = 5;
const whole = { x: 0, y: 0, scale: 1 };

/**
 * Whatever starts with none of these schemes is taken for a local path.
 */
const isRemote = (image: string) => /^(https?|data|blob):/.test(image);

export function PhotoViewerPage({ image, heroTag = '' }: Props) {
  const route = useRoute();
  const [address, setAddress] = useState(isRemote(image) ? relayed(image) : undefined);
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const [{ x, y, scale }, place] = useState(whole);

  useEffect(() => {
    if (!isRemote(image)) Files.url(image).then(setAddress, () => setState('failed'));
  }, [image]);

  /** The picture's edges stay outside the screen, or in its middle. */
  const placeWithin = (next: typeof whole) => {
    const { clientWidth = 0, clientHeight = 0 } = area.current ?? {};
    const within = (value: number, length: number) => {
      // Scaling is around the middle, so a box 390 wide at scale 2 sticks out by 195 on each side
      // and may move that far. At scale 1 nothing is spare and it stays centred.
      const spare = (length * (next.scale - 1)) / 2;
      return Math.min(Math.max(value, -spare), spare);
    };
    return { x: within(next.x, clientWidth), y: within(next.y, clientHeight), scale: next.scale };
  };

  const area = useFingers<HTMLDivElement>({
    // Works from the latest place, not the rendered one, so that several moves between two renders
    // add up.
    onMove: (dx, dy) => place((now) => placeWithin({ ...now, x: now.x + dx, y: now.y + dy })),
    onPinch: (factor, around) =>
      place((now) => {
        // Limited before the place is worked out: at the largest scale, spreading the fingers
        // further then doesn't shift the picture.
        const next = Math.min(Math.max(now.scale * factor, 1), MAX_SCALE);
        const { clientWidth = 0, clientHeight = 0 } = area.current ?? {};
        // What lies between the fingers stays there.
        const held = (value: number, at: number) => at - ((at - value) * next) / now.scale;
        // Places count from the middle of the area, hence the halves. With the fingers 100 right
        // of it, zooming from 1 to 2 moves x from 0 to 100 - 100 × 2 = -100, and the point under
        // them stays at -100 + 200 = 100.
        return placeWithin({
          x: held(now.x, around.x - clientWidth / 2),
          y: held(now.y, around.y - clientHeight / 2),
          scale: next,
        });
      }),
    onTap: () => route.close(),
  });
  const flying = useFlightFrom(heroTag);

  return (
    <ThemedStatusBar light>
      <main class="relative h-full bg-black text-white">
        <div ref={area} class="size-full overflow-hidden touch-none">
          {address && state !== 'failed' && (
            <div ref={flying} class="size-full">
              <img
                src={address}
                alt="图片"
                draggable={false}
                class="size-full object-contain"
                style={{ transform: `translate(${x}px, ${y}px) scale(${scale})` }}
                onLoad={() => setState('shown')}
                onError={() => setState('failed')}
              />
            </div>
          )}
          {state !== 'shown' && (
            <div class="absolute inset-0 flex items-center justify-center text-14 pointer-events-none">
              {state === 'loading' ? <Spinner size={36} /> : <p role="alert">图片加载失败</p>}
            </div>
          )}
        </div>
        <div class="absolute top-0 right-0 pt-safe">
          <button
            type="button"
            aria-label="关闭"
            class="size-50 grid place-items-center drop-shadow-[0_0_4px_rgb(0_0_0/0.6)] active:opacity-40"
            onClick={() => route.close()}
          >
            <Icon name="close" size={30} />
          </button>
        </div>
      </main>
    </ThemedStatusBar>
  );
}

/** Lets the element grow out of the one that was tapped, in place of the page's own movement. */
function useFlightFrom(heroTag: string) {
  const flying = useRef<HTMLDivElement>(null);
  // Runs before the first paint, so the picture isn't seen at full size before it starts to grow.
  useLayoutEffect(() => {
    const element = flying.current;
    // Escaped, as a quote or backslash in the tag would break the selector.
    const start = heroTag && document.querySelector(`[data-hero="${CSS.escape(heroTag)}"]`);
    if (!element || !start) return;
    // A page still sliding in would give a rectangle from the middle of its movement; finished, it
    // gives the final one.
    for (const movement of element.closest('.entry')?.getAnimations() ?? []) movement.finish();
    const from = start.getBoundingClientRect();
    const to = element.getBoundingClientRect();
    // The way between the two middles, because the scaling is around the middle as well. An
    // element 100 wide at 20 and a screen 390 wide give 20 + 50 - 195 = -125, at a starting scale
    // of 100 / 390.
    const x = from.x + from.width / 2 - to.x - to.width / 2;
    const y = from.y + from.height / 2 - to.y - to.height / 2;
    element.animate(
      { transform: [`translate(${x}px, ${y}px) scale(${from.width / to.width})`, 'none'] },
      { duration: 250, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' },
    );
  }, []);
  return flying;
}
