import { useLayoutEffect } from 'preact/hooks';
import { useAfterFirstFrame, useSetUp, useWatch } from '../pages/index.ts';
import { COVER_FADE, LaunchOverlayController } from './LaunchOverlayController.ts';
import { launchPlace } from './launch.ts';

/** The launch screen that index.html draws. */
let cover: HTMLElement | null = null;

/** The same picture on a page, for a start that is decided again later. */
export const LaunchPicture = () => (
  <div class="h-full" ref={(box) => box?.replaceChildren(...(cover?.cloneNode(true).childNodes ?? []))} />
);

/** Takes over the cover, which lies over everything until the first real page stands below. */
export function LaunchOverlay() {
  const visible = useWatch(LaunchOverlayController.visible);
  useSetUp(() => {
    cover = document.querySelector('[data-launch-cover]');
  });
  // Reading the padding has the whole page laid out: after a frame that has been done.
  useAfterFirstFrame(() =>
    console.log(`[launch] firstFrame frozen=${launchPlace.bottomInset} live=${launchPlace.bottomPadding()}`),
  );
  // By the clock: a phone too busy to draw the cover before it goes skips the fade, and tells of no end.
  useLayoutEffect(() => {
    if (visible || !cover) return;
    cover.dataset.launchCover = 'leaving';
    setTimeout(() => cover?.remove(), COVER_FADE);
  }, [visible]);
  return null;
}
