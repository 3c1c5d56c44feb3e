import { useState } from 'preact/hooks';
import { useResumed, useTimer } from '../pages/index.ts';

/** Seconds until another code may be asked for. It goes by the clock: phones hold timers while the app is away. */
export function useCountdown(seconds: number): [left: number, start: () => void] {
  const [end, setEnd] = useState(0);
  const [, redraw] = useState({});
  const tick = () => end > 0 && redraw({});
  useTimer(1000, tick);
  useResumed(tick);
  return [Math.max(0, Math.ceil((end - Date.now()) / 1000)), () => setEnd(Date.now() + seconds * 1000)];
}
