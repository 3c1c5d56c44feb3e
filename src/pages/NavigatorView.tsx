import { memo } from 'preact/compat';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { EntryContext } from './hooks.ts';
import { type Entry, navigator } from './navigator.ts';

interface FrameProps {
  entry: Entry;
  /** Can be used. */
  onTop: boolean;
  /** Its opening movement is over. */
  settled: boolean;
  /** A page that has come to rest lies above it. */
  covered: boolean;
  /** Moves out of sight. */
  leaving: boolean;
}

/** Draws its page once; what moves above it changes only this frame. */
const EntryFrame = memo(function EntryFrame({ entry, onTop, settled, covered, leaving }: FrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const focused = useRef<HTMLElement | null>(null);
  // Covered, it remembers who had the focus; back on top it gives it back. A new page takes it once its heading stands
  // there, which a screen reader then reads.
  useLayoutEffect(() => {
    const box = frame.current;
    const active = document.activeElement;
    const isInside = active instanceof HTMLElement && box?.contains(active);
    if (!onTop) focused.current = isInside ? active : null;
    else if (!isInside && (focused.current || settled)) {
      const heading = box?.querySelector('h1')?.textContent;
      if (heading) box.ariaLabel = heading;
      (focused.current ?? box)?.focus({ preventScroll: true });
    }
  }, [onTop, settled]);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a form's group of fields is another thing
    <div
      ref={frame}
      role="group"
      tabIndex={-1}
      class={`entry entry-${entry.transition} outline-none`}
      data-location={entry.location}
      data-leaving={leaving || undefined}
      inert={!onTop}
      style={{ visibility: covered ? 'hidden' : 'visible' }}
      onAnimationEnd={(event) => event.target === frame.current && navigator.rest(entry)}
    >
      <EntryContext.Provider value={entry}>{entry.view}</EntryContext.Provider>
    </div>
  );
});

export function NavigatorView() {
  const [, redraw] = useState({});
  useLayoutEffect(() => {
    redraw({});
    return navigator.watch(() => redraw({}));
  }, []);
  const { top } = navigator;
  const entries = navigator.entries.filter(({ seen }) => seen);
  const cover = entries.findLastIndex((entry) => !entry.layer && !entry.leaving && entry.settled);
  // The second touch of a double tap was meant for what stood there before.
  const isMoving = !top?.settled || entries.at(-1) !== top;
  return (
    <>
      {entries.map((entry, i) => (
        <EntryFrame
          key={entry.id}
          entry={entry}
          onTop={entry === top && entry.held === 0}
          settled={entry.settled}
          covered={i < cover}
          leaving={entry.leaving && !entry.replaced}
        />
      ))}
      {isMoving && <div class="absolute inset-0" />}
    </>
  );
}
