/*
 * Lays a page out as one scroller with a sticky head, under a title bar that floats above both.
 * Scrolling and pulling write styles straight to the elements through refs, so neither draws the
 * component anew. The scroller is also handed down by context, so that a list among the children
 * scrolls with the page.
 */
import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { CommonTitleBar } from './CommonTitleBar.tsx';
import { ScrollerContext, useScrolling } from './RefreshScrollView.tsx';
import { ThemedStatusBar } from './ThemedStatusBar.tsx';
import { usePull } from './usePull.ts';

interface Props {
  /** Fills the head of the page: 160 high at first, a bar in its colour at last. */
  picture: ComponentChildren;
  /**
   * Comes to light as the picture over it fades.
   */
  color: string;
  children: ComponentChildren;
}

/**
 * The class `h-160` on the drawing repeats this height; change both together.
 */
const HEIGHT = 160;
const BAR = 56;

/** A page under a picture that draws in to a bar as the page scrolls, and grows when it is pulled. */
export function PictureHeaderPage({ picture, color, children }: Props) {
  const scroller = useRef<HTMLDivElement>(null);
  const head = useRef<HTMLDivElement>(null);
  const drawing = useRef<HTMLDivElement>(null);
  useScrolling(scroller, scroller, (offset) => {
    // Goes from 0 to 1 over the 104 pixels that the head can lose: at an offset of 52 it is 0.5,
    // so the picture is moved down by about 27 pixels and half faded.
    const drawnIn = Math.min(offset / (HEIGHT - BAR), 1);
    drawing.current?.style.setProperty('transform', `translateY(${(drawnIn * HEIGHT) / 3}px)`);
    drawing.current?.style.setProperty('opacity', `${1 - drawnIn}`);
  });
  // Pulled by 40, the head is 200 high and the picture is scaled by 1.25 from its upper edge, so
  // it still fills the height.
  const stretch = (distance: number) => {
    head.current?.style.setProperty('height', `${HEIGHT + distance}px`);
    drawing.current?.style.setProperty('transform', `scale(${1 + distance / HEIGHT})`);
  };
  usePull(scroller, true, { onPull: stretch, onRelease: () => stretch(0) });
  return (
    <ThemedStatusBar light>
      <main class="relative h-full bg-subtle">
        <div class="absolute inset-x-0 top-0 z-2 pointer-events-none *:pointer-events-auto w-75 text-white">
          <CommonTitleBar backgroundColor="transparent" showDivider={false} withStatusBarPadding />
        </div>
        <ScrollerContext.Provider value={scroller}>
          <div ref={scroller} class="relative h-full overflow-y-auto overscroll-y-contain pb-safe">
            <div
              ref={head}
              class="sticky z-1 overflow-clip transition-[height] duration-150"
              style={{
                height: HEIGHT,
                top: `calc(${BAR - HEIGHT}px + env(safe-area-inset-top))`,
                background: color,
              }}
            >
              <div ref={drawing} class="h-160 origin-top">
                {picture}
              </div>
            </div>
            {children}
          </div>
        </ScrollerContext.Provider>
      </main>
    </ThemedStatusBar>
  );
}
