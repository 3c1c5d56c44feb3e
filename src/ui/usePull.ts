import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

const RESISTANCE = 0.5;
const FURTHEST = 160;
/** A finger that rests is not a pull yet. */
const SLOP = 6;

interface Pull {
  /** Asked when a finger comes down at the top. */
  mayBegin?: () => boolean;
  /** The finger moved; how far the content gives way. */
  onPull(distance: number): void;
  /** The finger let go, or the system took it away. */
  onRelease(letGo: boolean): void;
}

/**
 * Follows a finger that pulls down what stands at its top already. While it stands there, `touch-action`
 * (lists.css) leaves just this one direction to us, so that ordinary scrolling never waits for a script.
 */
export function usePull(scroller: RefObject<HTMLElement | null>, enabled: boolean, pull: Pull): void {
  const newest = useRef(pull);
  newest.current = pull;

  useLayoutEffect(() => {
    const frame = scroller.current;
    if (!frame || !enabled) return;
    let pointer: number | null = null;
    let startX = 0;
    let startY = 0;
    let pulling = false;

    const followTop = () => {
      frame.toggleAttribute('data-at-top', frame.scrollTop <= 0);
    };
    const down = (event: PointerEvent) => {
      if (!event.isPrimary || event.pointerType === 'mouse' || frame.scrollTop > 0) return;
      if (newest.current.mayBegin?.() === false) return;
      pointer = event.pointerId;
      startX = event.clientX;
      startY = event.clientY;
    };
    const move = (event: PointerEvent) => {
      if (event.pointerId !== pointer) return;
      const distance = event.clientY - startY;
      if (!pulling) {
        if (Math.abs(event.clientX - startX) > Math.max(SLOP, distance)) pointer = null;
        if (distance < SLOP || pointer === null) return;
        pulling = true;
        frame.setPointerCapture(event.pointerId);
      }
      newest.current.onPull(Math.max(0, Math.min((distance - SLOP) * RESISTANCE, FURTHEST)));
    };
    const release = (event: PointerEvent) => {
      if (event.pointerId !== pointer) return;
      pointer = null;
      if (pulling) newest.current.onRelease(event.type === 'pointerup');
      pulling = false;
    };

    followTop();
    const ending = new AbortController();
    const { signal } = ending;
    frame.addEventListener('scroll', followTop, { passive: true, capture: true, signal });
    frame.addEventListener('pointerdown', down, { signal });
    frame.addEventListener('pointermove', move, { signal });
    frame.addEventListener('pointerup', release, { signal });
    frame.addEventListener('pointercancel', release, { signal });
    return () => {
      ending.abort();
      frame.removeAttribute('data-at-top');
    };
  }, [enabled]);
}
