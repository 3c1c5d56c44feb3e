import { navigator } from '../pages/index.ts';
import { pause } from '../platform/host.ts';
import { COVER_FADE, LaunchOverlayController } from './LaunchOverlayController.ts';

/** A cover that only flashes up looks like a fault. */
const SHORTEST_COVER = 800;
const coverDrawn = () => performance.getEntriesByName('first-paint')[0]?.startTime ?? 0;
/** The first page is laid out under the cover before that begins to fade. */
const LAYOUT_TIME = 140;
const SETTLED = 300;

let markReady: () => void = () => {};
/** The first page stands and nothing has moved since: now something may open over it. */
export const navigationReady = new Promise<void>((ready) => {
  markReady = ready;
});

/** The launch cover has faded as well: what the first screen can do without begins here. */
export const launchOver = navigationReady.then(() => pause(COVER_FADE));

/**
 * Whatever leads away from the splash page, its own decision or an address, ends the launch. The first page opens as
 * soon as it is known, and uses the rest of the cover's time to draw itself and to load.
 */
export function followFirstPage(): void {
  let coverEnds = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = navigator.watch(() => {
    if (/^\/(splash)?(\?|$)/.test(navigator.location)) {
      coverEnds = coverDrawn() + SHORTEST_COVER;
      return;
    }
    const covered = Math.max(LAYOUT_TIME, coverEnds - performance.now());
    if (!timer) setTimeout(LaunchOverlayController.hide, covered);
    clearTimeout(timer);
    timer = setTimeout(markReady, covered + SETTLED - LAYOUT_TIME);
  });
  void navigationReady.then(cancel);
}
