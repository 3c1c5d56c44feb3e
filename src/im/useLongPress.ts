import { useEffect, useRef } from 'preact/hooks';

const HELD = 450;
const STILL = 10;

type Point = { x: number; y: number };

/** For an element that a finger rests on; a mouse and the keyboard ask with their own menu key. */
export function useLongPress(run: (element: HTMLElement, at: Point) => void) {
  const held = useRef<{ timer: ReturnType<typeof setTimeout>; at: Point; done: boolean } | null>(null);
  const release = () => clearTimeout(held.current?.timer);
  useEffect(() => release, []);
  return {
    onPointerDown({ currentTarget, clientX: x, clientY: y, isPrimary, pointerType }: PointerEvent) {
      release();
      if (!isPrimary || pointerType === 'mouse') return;
      const press = {
        at: { x, y },
        done: false,
        timer: setTimeout(() => {
          press.done = true;
          run(currentTarget as HTMLElement, press.at);
        }, HELD),
      };
      held.current = press;
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      const at = held.current?.at;
      if (at && Math.hypot(clientX - at.x, clientY - at.y) > STILL) release();
    },
    onPointerUp: release,
    onPointerCancel: release,
    /** The tap that ends a long press is none. */
    onClickCapture(event: MouseEvent) {
      if (!held.current?.done) return;
      held.current = null;
      event.preventDefault();
      event.stopPropagation();
    },
    onContextMenu(event: MouseEvent) {
      event.preventDefault();
      if (held.current?.done) return;
      release();
      run(event.currentTarget as HTMLElement, { x: event.clientX, y: event.clientY });
    },
  };
}
