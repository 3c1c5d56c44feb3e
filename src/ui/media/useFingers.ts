import { useLayoutEffect, useRef } from 'preact/hooks';

interface Actions {
  /** The finger, or the middle of two, went this far. */
  onMove(x: number, y: number): void;
  /** Two fingers drew apart (more than 1) or together, around this point of the element. */
  onPinch(factor: number, around: { x: number; y: number }): void;
  /** Touched and let go without a movement. */
  onTap?(): void;
}

const STILL = 8;

/** One finger drags, two pinch, on one area. The element needs `touch-none`, or the engine scrolls instead. */
export function useFingers<E extends HTMLElement>(actions: Actions) {
  const element = useRef<E>(null);
  const newest = useRef(actions);
  newest.current = actions;

  useLayoutEffect(() => {
    const area = element.current;
    if (!area) return;
    const fingers = new Map<number, { x: number; y: number }>();
    let way = 0;
    const measure = () => {
      const [a = { x: 0, y: 0 }, b = a] = fingers.values();
      return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2, distance: Math.hypot(a.x - b.x, a.y - b.y) };
    };
    const at = (event: PointerEvent) => ({ x: event.clientX, y: event.clientY });

    const down = (event: PointerEvent) => {
      if (fingers.size === 2) return;
      if (fingers.size === 0) way = 0;
      // A second finger makes it no tap, even when both hold still.
      else way = STILL;
      fingers.set(event.pointerId, at(event));
      area.setPointerCapture(event.pointerId);
    };
    const move = (event: PointerEvent) => {
      if (!fingers.has(event.pointerId)) return;
      const before = measure();
      fingers.set(event.pointerId, at(event));
      const now = measure();
      way += Math.hypot(now.x - before.x, now.y - before.y);
      newest.current.onMove(now.x - before.x, now.y - before.y);
      if (before.distance > 0 && now.distance > 0) {
        const { left, top } = area.getBoundingClientRect();
        newest.current.onPinch(now.distance / before.distance, { x: now.x - left, y: now.y - top });
      }
    };
    const up = (event: PointerEvent) => {
      if (!fingers.delete(event.pointerId)) return;
      if (event.type === 'pointerup' && fingers.size === 0 && way < STILL) newest.current.onTap?.();
    };
    const listeners = { pointerdown: down, pointermove: move, pointerup: up, pointercancel: up } as const;
    for (const [name, run] of Object.entries(listeners)) area.addEventListener(name, run as EventListener);
    return () => {
      for (const [name, run] of Object.entries(listeners)) area.removeEventListener(name, run as EventListener);
    };
  }, []);
  return element;
}
