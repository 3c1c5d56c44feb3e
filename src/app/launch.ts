import { callHost, MissingHandlerError, pause } from '../platform/host.ts';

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

/** The cover stands already, where the safe area has it; what the host tells moves its logo to the exact place. */
export async function placeLaunchLogo(): Promise<void> {
  await measureLaunchInset();
  document.documentElement.style.setProperty('--launch-inset', `${launchPlace.bottomInset}px`);
}
