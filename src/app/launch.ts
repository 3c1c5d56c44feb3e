import { callHost, MissingHandlerError, pause, within } from '../platform/host.ts';
import launchLogo from './assets/launch_logo_white.svg';
import launchText from './assets/launch_text_white.svg';

const CALL_LIMIT = 120;
const HIGHEST_INSET = 60;

function bottomPadding(): number {
  const probe = document.createElement('div');
  probe.style.paddingBottom = 'env(safe-area-inset-bottom)';
  document.body.append(probe);
  const padding = Number.parseFloat(getComputedStyle(probe).paddingBottom) || 0;
  probe.remove();
  return padding;
}

export const launchPlace = {
  /** How far above the bottom edge the phone's launch screen drew the logo. */
  bottomInset: 0,
  bottomPadding,
};

/** Asks the host where its launch screen had the logo; without an answer the safe area tells. */
export async function measureLaunchInset(readPadding = bottomPadding, pixelRatio = devicePixelRatio): Promise<void> {
  const start = performance.now();
  const elapsed = () => Math.floor(performance.now() - start);
  for (let attempt = 0; attempt < 3; attempt++) {
    try {
      const pixels = await callHost<number>('tvrchan/launch', 'getBottomAvoidPx', null, CALL_LIMIT);
      if (pixels === null) break;
      if (pixels > 0 && pixelRatio > 0) {
        launchPlace.bottomInset = pixels / pixelRatio;
        console.log(
          `[launch] freeze(ch) inset=${launchPlace.bottomInset} px=${pixels} attempt=${attempt} in ${elapsed()}ms`,
        );
        return;
      }
    } catch (error) {
      if (error instanceof MissingHandlerError) break;
    }
    await pause(60);
  }
  const deadline = performance.now() + 800;
  let read = readPadding();
  const ready = () => read > 0 && read <= HIGHEST_INSET;
  while (!ready() && performance.now() < deadline) {
    await pause(16);
    read = readPadding();
  }
  launchPlace.bottomInset = Math.min(read, HIGHEST_INSET);
  console.log(
    `[launch] freeze(view) inset=${read} -> ${launchPlace.bottomInset} ${ready() ? 'ready' : 'TIMEOUT'} in ${elapsed()}ms`,
  );
}

/** So that the cover's first frame needs no decoding pause. */
async function precacheLaunchImage(name: string, source: string): Promise<void> {
  const image = new Image();
  image.src = source;
  await within(500, image.decode());
  console.log(`[launch] warm ${name} px=${image.naturalWidth}x${image.naturalHeight} scale=${devicePixelRatio}`);
}

/** Never fails, and takes 1.4 s at the most. */
export async function loadLaunchAssets(): Promise<void> {
  await Promise.allSettled([
    precacheLaunchImage('launch_logo_white.svg', launchLogo),
    precacheLaunchImage('launch_text_white.svg', launchText),
    measureLaunchInset(),
  ]);
}
