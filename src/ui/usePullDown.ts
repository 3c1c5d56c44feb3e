import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import type { RefreshController } from './RefreshController.ts';

export const HEADER_HEIGHT = 60;
/** How long "loaded" stays to be read. */
const COMPLETED_FOR = 600;
const RESISTANCE = 0.5;
const FURTHEST = 160;
/** A finger that rests is not a pull yet. */
const SLOP = 6;

/**
 * Lets a finger pull the content down when it stands at its top. The browser is told by `touch-action` to leave just
 * this one direction to us, so that ordinary scrolling never waits for a script.
 */
export function usePullDown(
  scroller: RefObject<HTMLElement | null>,
  content: RefObject<HTMLElement | null>,
  controller: RefreshController,
  onRefresh: (() => unknown) | undefined,
): void {
  const refresh = useRef(onRefresh);
  refresh.current = onRefresh;
  const enabled = onRefresh !== undefined;

  useLayoutEffect(() => {
    const frame = scroller.current;
    if (!frame || !enabled) return;
    let pointer: number | null = null;
    let startX = 0;
    let startY = 0;
    let pulling = false;
    let timer: ReturnType<typeof setTimeout>;

    const move = (distance: number, gliding: boolean) => {
      const { style } = content.current ?? frame;
      style.transition = gliding ? 'transform 250ms cubic-bezier(0.2, 0.8, 0.2, 1)' : 'none';
      style.transform = distance > 0 ? `translateY(${distance}px)` : '';
    };
    const followTop = () => {
      frame.style.touchAction = frame.scrollTop <= 0 ? 'pan-x pan-down' : '';
    };

    const down = (event: PointerEvent) => {
      if (!event.isPrimary || event.pointerType === 'mouse' || frame.scrollTop > 0) return;
      // A hidden tab may share its scroller with the one in sight.
      if (controller.header !== 'idle' || !content.current?.offsetParent) return;
      pointer = event.pointerId;
      startX = event.clientX;
      startY = event.clientY;
    };
    const drag = (event: PointerEvent) => {
      if (event.pointerId !== pointer) return;
      const distance = event.clientY - startY;
      if (!pulling) {
        if (Math.abs(event.clientX - startX) > Math.max(SLOP, distance)) pointer = null;
        if (distance < SLOP || pointer === null) return;
        pulling = true;
        frame.setPointerCapture(event.pointerId);
      }
      const pulled = Math.min((distance - SLOP) * RESISTANCE, FURTHEST);
      move(pulled, false);
      controller.header = pulled >= HEADER_HEIGHT ? 'ready' : 'idle';
    };
    const release = (event: PointerEvent) => {
      if (event.pointerId !== pointer) return;
      pointer = null;
      if (!pulling) return;
      pulling = false;
      if (controller.header === 'ready' && event.type === 'pointerup') void run();
      else {
        controller.header = 'idle';
        move(0, true);
      }
    };
    const run = async () => {
      controller.header = 'refreshing';
      let loaded = false;
      try {
        loaded = (await refresh.current?.()) !== false;
      } catch (failure) {
        console.error('a list was not refreshed', failure);
      }
      if (controller.header === 'refreshing') controller.header = loaded ? 'completed' : 'failed';
    };
    const follow = () => {
      clearTimeout(timer);
      if (controller.header === 'refreshing') move(HEADER_HEIGHT, true);
      if (controller.header !== 'completed' && controller.header !== 'failed') return;
      timer = setTimeout(() => {
        controller.header = 'idle';
        move(0, true);
      }, COMPLETED_FOR);
    };

    followTop();
    const unwatch = controller.watch(follow);
    frame.addEventListener('scroll', followTop, { passive: true });
    frame.addEventListener('pointerdown', down);
    frame.addEventListener('pointermove', drag);
    frame.addEventListener('pointerup', release);
    frame.addEventListener('pointercancel', release);
    return () => {
      clearTimeout(timer);
      unwatch();
      frame.style.touchAction = '';
      frame.removeEventListener('scroll', followTop);
      frame.removeEventListener('pointerdown', down);
      frame.removeEventListener('pointermove', drag);
      frame.removeEventListener('pointerup', release);
      frame.removeEventListener('pointercancel', release);
    };
  }, [controller, enabled]);
}
