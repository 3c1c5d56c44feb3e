import { useState } from 'preact/hooks';
import { useResumed, useRoute } from '../pages/index.ts';
import { today } from '../records/chinaTime.ts';
import { useTabEntered, useTabShown } from './KeepAliveTabs.tsx';

/** The service's day and the phone's own. */
const days = () => `${today()} ${new Date().toDateString()}`;

/**
 * For whatever names a day: it is drawn anew, and `run` runs, when it is seen on another day than before. What the app
 * wakes with below another page or tab waits until it comes into sight. Brings the day, for parts that would stay as
 * they are.
 */
export function useNewDay(run: () => unknown = () => {}): string {
  const route = useRoute();
  const isShown = useTabShown();
  const [seenOn, setSeenOn] = useState(days);
  const look = () => {
    if (seenOn === days()) return;
    setSeenOn(days());
    run();
  };
  useTabEntered(look);
  useResumed(() => isShown && route.isInSight() && look());
  return seenOn;
}
