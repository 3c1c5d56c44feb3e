import { createContext } from 'preact';
import { useContext, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { afterNextFrame, onLifecycle } from '../platform/lifecycle.ts';
import { deepEqual } from '../records/index.ts';
import { EventBus, type EventType, type Source } from '../state/index.ts';
import { type Entry, navigator } from './navigator.ts';

export const EntryContext = createContext<Entry | null>(null);

/** The page, sheet or dialog that this view stands in: closes itself and nothing else. */
export function useRoute() {
  const entry = useContext(EntryContext);
  return {
    close: (result?: unknown) => entry && navigator.close(entry, result),
    /** False as soon as it begins to close: ask after a wait, before doing something to the page. */
    isOpen: () => entry !== null && !entry.leaving,
    isTop: () => entry !== null && navigator.top === entry,
    /** Work that the person has asked for is under way; it can't be changed. */
    isHeld: () => entry !== null && entry.held > 0,
    /** No other page covers it; a sheet or dialog may lie above. */
    isInSight: () => entry !== null && navigator.isInSight(entry),
  };
}

/** The newest version of a function that may be called much later. */
function useNewest<F>(run: F) {
  const newest = useRef(run);
  newest.current = run;
  return newest;
}

/** Runs once before the first frame; what it returns runs when the page closes. */
export function useSetUp(run: () => unknown): void {
  useLayoutEffect(() => {
    const tearDown = run();
    return typeof tearDown === 'function' ? () => tearDown() : undefined;
  }, []);
}

/** First loads begin here: the page is in sight before its data is asked for. */
export function useAfterFirstFrame(run: () => void): void {
  useSetUp(() => afterNextFrame(run));
}

/** The app came back to the foreground. */
export function useResumed(run: () => void): void {
  const newest = useNewest(run);
  useSetUp(() => onLifecycle((state) => state === 'resumed' && newest.current()));
}

/** The page above this one was closed. */
export function useShownAgain(run: () => void): void {
  const newest = useNewest(run);
  const entry = useContext(EntryContext);
  useSetUp(() => {
    const again = () => newest.current();
    entry?.onShownAgain.add(again);
    return () => entry?.onShownAgain.delete(again);
  });
}

export function useEvent<E extends object>(type: EventType<E>, run: (event: E) => void): void {
  const newest = useNewest(run);
  useSetUp(() => EventBus.on(type, (event) => newest.current(event)));
}

export function useTimer(milliseconds: number, run: () => void): void {
  const newest = useNewest(run);
  useSetUp(() => {
    const timer = setInterval(() => newest.current(), milliseconds);
    return () => clearInterval(timer);
  });
}

/** Asked before the system's back key closes the page: false keeps it open. */
export function useBackGuard(mayClose: () => boolean): void {
  const newest = useNewest(mayClose);
  const entry = useContext(EntryContext);
  useSetUp(() => {
    const guard = () => newest.current();
    entry?.backGuards.push(guard);
    return () => entry?.backGuards.splice(entry.backGuards.indexOf(guard), 1);
  });
}

/** Redraws the view when what it read is no longer the same as what it shows. */
export function useLatest<T>(
  source: object,
  watch: (run: () => void) => () => void,
  read: () => T,
  same = Object.is,
): T {
  const [, redraw] = useState({});
  const value = read();
  const shown = useNewest(value);
  const newest = useNewest(read);
  useLayoutEffect(() => {
    const compare = () => !same(newest.current(), shown.current) && redraw({});
    compare();
    return watch(compare);
  }, [source]);
  return value;
}

/** Watches the part of a state that the view shows; a part equal to the last one draws nothing anew. */
export function useWatch<S>(provider: Source<S>): S;
export function useWatch<S, T>(provider: Source<S>, select: (state: S) => T): T;
export function useWatch<S, T>(provider: Source<S>, select?: (state: S) => T): S | T {
  const watch = (run: () => void) => provider.watch(run);
  const read = () => (select ? select(provider.read()) : provider.read());
  return useLatest<S | T>(provider, watch, read, select ? deepEqual : Object.is);
}

/** A provider's holder, for its operations: always the present one, also after it was made anew. */
export function useHolder<H extends object>(provider: Source<unknown> & { readonly holder: H }): H {
  const read = () => provider.holder;
  return useLatest(provider, (run) => provider.watch(run, read), read);
}

/** Runs a callback for each change of the selected part, for what is no drawing: a toast, a list's footer. */
export function useListen<S>(provider: Source<S>, onChange: (state: S) => void): void;
export function useListen<S, T>(provider: Source<S>, onChange: (value: T) => void, select: (state: S) => T): void;
export function useListen<S>(
  provider: Source<S>,
  onChange: (value: never) => void,
  select?: (state: S) => unknown,
): void {
  const newest = useNewest({ onChange, select });
  useLayoutEffect(() => {
    const part = select && ((state: S) => newest.current.select?.(state));
    return provider.watch((value) => newest.current.onChange(value as never), part);
  }, [provider]);
}
