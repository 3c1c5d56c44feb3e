import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

/** A finger that rests is no movement yet. */
const SLOP = 10;
/** Far enough, in parts of the width, or fast enough, in pixels a millisecond. */
const FAR = 0.3;
const FAST = 0.4;

/**
 * A finger draws the content aside to ask for its neighbour: `run` hears the direction, and gives false where there is
 * none. The browser keeps everything that goes up or down.
 */
export function useSidewaysDrag(content: RefObject<HTMLElement | null>, run: (step: 1 | -1) => boolean): void {
  const newest = useRef(run);
  newest.current = run;

  useLayoutEffect(() => {
    const box = content.current;
    if (!box) return;
    let start: { id: number; x: number; y: number; at: number } | null = null;
    let drawn = 0;
    const glide = (from: string) =>
      box.animate([{ transform: from }, { transform: 'none' }], {
        duration: 220,
        easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)',
      });

    const down = (event: PointerEvent) => {
      if (!event.isPrimary || event.pointerType === 'mouse') return;
      start = { id: event.pointerId, x: event.clientX, y: event.clientY, at: event.timeStamp };
      drawn = 0;
    };
    const drag = (event: PointerEvent) => {
      if (event.pointerId !== start?.id) return;
      const distance = event.clientX - start.x;
      if (drawn === 0) {
        if (Math.abs(event.clientY - start.y) > SLOP) start = null;
        if (!start || Math.abs(distance) < SLOP) return;
        box.setPointerCapture(event.pointerId);
      }
      drawn = distance;
      box.style.transform = `translateX(${distance / 2}px)`;
    };
    const release = (event: PointerEvent) => {
      if (event.pointerId !== start?.id) return;
      const speed = Math.abs(drawn) / (event.timeStamp - start.at);
      start = null;
      if (drawn === 0) return;
      const from = box.style.transform;
      box.style.transform = '';
      const meant = event.type === 'pointerup' && (Math.abs(drawn) > box.clientWidth * FAR || speed > FAST);
      const step = drawn < 0 ? 1 : -1;
      glide(meant && newest.current(step) ? `translateX(${step * 50}%)` : from);
    };

    box.style.touchAction = 'pan-y';
    box.addEventListener('pointerdown', down);
    box.addEventListener('pointermove', drag);
    box.addEventListener('pointerup', release);
    box.addEventListener('pointercancel', release);
    return () => {
      box.style.touchAction = '';
      box.removeEventListener('pointerdown', down);
      box.removeEventListener('pointermove', drag);
      box.removeEventListener('pointerup', release);
      box.removeEventListener('pointercancel', release);
    };
  }, []);
}
