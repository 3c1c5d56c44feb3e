import { useMemo, useRef, useState } from 'preact/hooks';

/** A second tap while the first one's work is under way does nothing. */
export function oneAtATime<A extends unknown[]>(
  run: (...args: A) => unknown,
  onRunning: (running: boolean) => void = () => {},
): (...args: A) => Promise<void> {
  let running = false;
  return async (...args) => {
    if (running) return;
    running = true;
    try {
      const work = run(...args);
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
export function useOneAtATime<A extends unknown[]>(
  run: (...args: A) => unknown,
): [press: (...args: A) => Promise<void>, running: boolean] {
  const newest = useRef(run);
  newest.current = run;
  const [running, setRunning] = useState(false);
  return [useMemo(() => oneAtATime((...args: A) => newest.current(...args), setRunning), []), running];
}
