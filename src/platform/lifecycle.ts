import { onHostCall, onPhone } from './host.ts';

export type LifecycleState = 'resumed' | 'paused';

/** Tells when the app comes to the foreground or leaves it. */
export function onLifecycle(run: (state: LifecycleState) => void): () => void {
  if (onPhone()) return onHostCall('lifecycle', 'changed', (state) => run(state as LifecycleState));
  const changed = () => run(document.hidden ? 'paused' : 'resumed');
  document.addEventListener('visibilitychange', changed);
  return () => document.removeEventListener('visibilitychange', changed);
}

/** After the next frame was drawn; a hidden page draws none, so it goes on after a moment all the same. */
export function afterNextFrame(run: () => void): () => void {
  let frame = 0;
  let timer: ReturnType<typeof setTimeout>;
  const go = () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
    run();
  };
  timer = setTimeout(go, 100);
  frame = requestAnimationFrame(() => {
    clearTimeout(timer);
    timer = setTimeout(go);
  });
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
