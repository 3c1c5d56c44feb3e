import { navigator } from '../pages/index.ts';
import { pause } from '../platform/host.ts';
import { LaunchOverlayController } from './LaunchOverlayController.ts';

/** The first page is laid out under the cover before that begins to fade. */
const LAYOUT_TIME = 140;
const SETTLED = 300;
const COVER_FADE = 300;

let markReady: () => void = () => {};
/** The first page stands and nothing has moved since: now something may open over it. */
export const navigationReady = new Promise<void>((ready) => {
  markReady = ready;
});

/** The launch cover has faded as well: what the first screen can do without begins here. */
export const launchOver = navigationReady.then(() => pause(COVER_FADE));

/** Whatever leads away from the splash page, its own decision or an address, ends the launch. */
export function followFirstPage(): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = navigator.watch(() => {
    if (/^\/(splash)?(\?|$)/.test(navigator.location)) return;
    if (!timer) setTimeout(LaunchOverlayController.hide, LAYOUT_TIME);
    clearTimeout(timer);
    timer = setTimeout(markReady, SETTLED);
  });
  void navigationReady.then(cancel);
}
