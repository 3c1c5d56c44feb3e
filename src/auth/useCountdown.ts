import { useState } from 'preact/hooks';
import { useResumed, useTimer } from '../pages/index.ts';

/** How many are left; a clock that was put back since has nothing to say. */
const secondsUntil = (end: number, most: number): number => {
  const left = Math.ceil((end - Date.now()) / 1000);
  return left > most ? 0 : Math.max(0, left);
};

/**
 * Seconds until another code may be asked for; one that runs already goes on when it is started again. It goes by the
 * clock: phones hold timers while the app is away.
 */
export function useCountdown(seconds: number): [left: number, start: () => void] {
  const [end, setEnd] = useState(0);
  const [, redraw] = useState({});
  const left = secondsUntil(end, seconds);
  const tick = () => left > 0 && redraw({});
  useTimer(1000, tick);
  useResumed(tick);
  const start = () => setEnd((running) => (secondsUntil(running, seconds) ? running : Date.now() + seconds * 1000));
  return [left, start];
}
