import { useMemo, useRef, useState } from 'preact/hooks';

/** A second tap while the first one's work is under way does nothing. */
export function oneAtATime(run: () => unknown, onRunning: (running: boolean) => void = () => {}): () => Promise<void> {
  let running = false;
  return async () => {
    if (running) return;
    running = true;
    try {
      const work = run();
      if (work instanceof Promise) {
        onRunning(true);
        await work;
      }
    } finally {
      running = false;
      onRunning(false);
    }
  };
}

/** The same for a view: the press action, and whether its work is under way. */
export function useOneAtATime(run: () => unknown): [press: () => Promise<void>, running: boolean] {
  const newest = useRef(run);
  newest.current = run;
  const [running, setRunning] = useState(false);
  return [useMemo(() => oneAtATime(() => newest.current(), setRunning), []), running];
}
