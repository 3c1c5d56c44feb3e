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
  leaving: boolean;
}

/** Draws its page once; what moves above it changes only this frame. */
const EntryFrame = memo(function EntryFrame({ entry, onTop, covered, leaving }: FrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const focused = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    if (onTop) {
      focused.current?.focus({ preventScroll: true });
      return;
    }
    const active = document.activeElement;
    focused.current = active instanceof HTMLElement && frame.current?.contains(active) ? active : null;
  }, [onTop]);
  return (
    <div
      ref={frame}
      class={`entry entry-${entry.transition}`}
      data-location={entry.location}
      data-leaving={leaving || undefined}
      inert={!onTop}
      style={{ visibility: covered ? 'hidden' : 'visible' }}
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
  const { entries, top } = navigator;
  const cover = entries.findLastIndex((entry) => !entry.layer && !entry.leaving && entry.settled);
  return (
    <>
      {entries.map((entry, i) => (
        <EntryFrame key={entry.id} entry={entry} onTop={entry === top} covered={i < cover} leaving={entry.leaving} />
      ))}
    </>
  );
}
