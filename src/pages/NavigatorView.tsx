import { memo } from 'preact/compat';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { EntryContext } from './hooks.ts';
import { type Entry, navigator } from './navigator.ts';

interface FrameProps {
  entry: Entry;
  /** Takes touches and focus. */
  onTop: boolean;
  /** A page that has come to rest lies above it. */
  covered: boolean;
  /** Moves out of sight. */
  leaving: boolean;
}

/** Draws its page once; what moves above it changes only this frame. */
const EntryFrame = memo(function EntryFrame({ entry, onTop, covered, leaving }: FrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const focused = useRef<HTMLElement | null>(null);
  // Covered, it remembers who had the focus; back on top it gives it back.
  useLayoutEffect(() => {
    const box = frame.current;
    const active = document.activeElement;
    const isInside = active instanceof HTMLElement && box?.contains(active);
    if (!onTop) focused.current = isInside ? active : null;
    else if (!isInside) (focused.current ?? box)?.focus({ preventScroll: true });
  }, [onTop]);
  return (
    <div
      ref={frame}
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
  return (
    <>
      {entries.map((entry, i) => (
        <EntryFrame
          key={entry.id}
          entry={entry}
          onTop={entry === top && entry.held === 0}
          covered={i < cover}
          leaving={entry.leaving && !entry.replaced}
        />
      ))}
    </>
  );
}
