/*
 * Joins a pull gesture to the controller's `header` and to the place of the content. While the
 * finger moves, `header` goes between `idle` and `ready`; letting go at `ready` starts the load
 * and sets `refreshing`. A watcher on the controller then holds the content open below the header,
 * and after `completed` or `failed` lets it glide back and sets `idle`, which the next pull needs
 * to begin.
 */
import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { haptic } from '../platform/haptics.ts';
import type { RefreshController } from './RefreshController.ts';
import { usePull } from './usePull.ts';

const HEADER_HEIGHT = 60;
/** How long "loaded" stays to be read. */
const COMPLETED_FOR = 600;

/** Lets a finger pull the content down to have it loaded anew; the controller holds how far that has come. */
export function usePullDown(
  scroller: RefObject<HTMLElement | null>,
  content: RefObject<HTMLElement | null>,
  controller: RefreshController,
  onRefresh: (() => unknown) | undefined,
): void {
  const move = (distance: number, gliding: boolean) => {
    if (!content.current) return;
    const { style } = content.current;
    // Under the finger there is no transition, or the content would lag behind it.
    style.transition = gliding ? 'transform 250ms cubic-bezier(0.2, 0.8, 0.2, 1)' : 'none';
    style.transform = distance > 0 ? `translateY(${distance}px)` : '';
  };

  const refresh = async () => {
    haptic('tap');
    controller.header = 'refreshing';
    let loaded = false;
    try {
      // Just a returned `false` or a throw counts as failed; a callback that returns nothing has
      // loaded.
      loaded = (await onRefresh?.()) !== false;
    } catch (failure) {
      console.error('a list was not refreshed', failure);
    }
    controller.completeRefresh(loaded);
  };

  usePull(scroller, onRefresh !== undefined, {
    // A hidden tab may share its scroller with the shown one.
    mayBegin: () => controller.header === 'idle' && content.current?.offsetParent != null,
    onPull: (distance) => {
      move(distance, false);
      // With the slop and resistance of `usePull`, 60 is reached after 126 pixels of finger: (126
      // - 6) * 0.5.
      controller.header = distance >= HEADER_HEIGHT ? 'ready' : 'idle';
    },
    onRelease: (letGo) => {
      // A touch that the system cancels glides back, even at `ready`.
      if (letGo && controller.header === 'ready') void refresh();
      else {
        controller.header = 'idle';
        move(0, true);
      }
    },
  });

  useLayoutEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const unwatch = controller.watch(() => {
      // An earlier wait must not set `idle` in the middle of a newer state.
      clearTimeout(timer);
      if (controller.header === 'refreshing') move(HEADER_HEIGHT, true);
      if (controller.header !== 'completed' && controller.header !== 'failed') return;
      timer = setTimeout(() => {
        controller.header = 'idle';
        move(0, true);
      }, COMPLETED_FOR);
    });
    return () => {
      clearTimeout(timer);
      unwatch();
    };
  }, [controller]);
}
