import { memo } from 'preact/compat';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { EntryContext, useLatest } from './hooks.ts';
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
  // Covered, it remembers who had the focus; back on top it gives it back. A new page takes it when it has come to rest,
  // with its first heading as its name: a screen reader says where the person is. The code of a page that is opened for
  // the first time may come later than that.
  const ready = onTop && settled;
  useLayoutEffect(() => {
    const box = frame.current!;
    const hasFocus = () => box.contains(document.activeElement);
    if (!ready) {
      focused.current = hasFocus() ? (document.activeElement as HTMLElement) : null;
      return;
    }
    const observer = new MutationObserver(take);
    observer.observe(box, { subtree: true, childList: true });
    take();
    function take() {
      box.ariaLabel = box.querySelector('h1,h2')?.textContent ?? null;
      if (box.ariaLabel) observer.disconnect();
      if (!box.firstElementChild?.hasChildNodes() || hasFocus()) return;
      const last = focused.current;
      (last?.isConnected ? last : box).focus({ preventScroll: true });
    }
    return () => observer.disconnect();
  }, [ready]);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a form's group of fields is another thing
    <div
      ref={frame}
      role="group"
      tabIndex={-1}
      class={`entry entry-${entry.transition} outline-none`}
      data-location={entry.location}
      data-leaving={leaving || undefined}
      data-settled={settled || undefined}
      inert={!onTop}
      style={{ visibility: covered ? 'hidden' : 'visible' }}
      onAnimationEnd={(event) => event.target === frame.current && navigator.rest(entry)}
    >
      <EntryContext.Provider value={entry}>{entry.view}</EntryContext.Provider>
    </div>
  );
});

export function NavigatorView() {
  const entries = useLatest(navigator, navigator.watch, () => navigator.entries).filter(({ seen }) => seen);
  const { top } = navigator;
  const cover = entries.findLastIndex((entry) => !entry.layer && !entry.leaving && entry.settled);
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
    </>
  );
}
