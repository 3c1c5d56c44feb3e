import { useState } from 'preact/hooks';
import { useResumed, useTimer } from '../pages/index.ts';

/**
 * Seconds until another code may be asked for; one that runs already goes on when it is started again. It goes by the
 * clock: phones hold timers while the app is away.
 */
export function useCountdown(seconds: number): [left: number, start: () => void] {
  const [end, setEnd] = useState(0);
  const [, redraw] = useState({});
  const left = Math.max(0, Math.ceil((end - Date.now()) / 1000));
  const tick = () => left > 0 && redraw({});
  useTimer(1000, tick);
  useResumed(tick);
  const start = () => setEnd((running) => (running > Date.now() ? running : Date.now() + seconds * 1000));
  return [left, start];
}
