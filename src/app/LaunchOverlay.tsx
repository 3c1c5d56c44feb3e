import { useEffect, useState } from 'preact/hooks';
import { useSetUp, useWatch } from '../pages/index.ts';
import launchLogo from './assets/launch_logo_white.svg';
import launchText from './assets/launch_text_white.svg';
import { LaunchOverlayController } from './LaunchOverlayController.ts';
import { launchPlace } from './launch.ts';

const FADE = 300;

/** The phone's own launch screen, drawn to the pixel. */
export const LaunchPicture = () => (
  <div
    class="h-full bg-brand flex flex-col items-center justify-end"
    style={{ paddingBottom: launchPlace.bottomInset + 20 }}
  >
    <img src={launchLogo} alt="" width={40} height={36} class="object-contain" />
    <img src={launchText} alt="" width={202} height={20} class="mt-12" />
  </div>
);

/** Over everything until the first real page stands below. */
export function LaunchOverlay() {
  const visible = useWatch(LaunchOverlayController.visible);
  const [gone, setGone] = useState(false);
  useSetUp(() =>
    console.log(`[launch] firstFrame frozen=${launchPlace.bottomInset} live=${launchPlace.bottomPadding()}`),
  );
  // By the clock: a phone too busy to draw the cover before it goes skips the fade, and tells of no end.
  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => setGone(true), FADE);
    return () => clearTimeout(timer);
  }, [visible]);
  if (gone) return null;
  return (
    <div
      data-launch-cover
      aria-hidden="true"
      class="fixed inset-0 z-100"
      style={{
        opacity: visible ? 1 : 0,
        pointerEvents: visible ? 'auto' : 'none',
        transition: visible ? 'none' : `opacity ${FADE}ms cubic-bezier(0.215, 0.61, 0.355, 1)`,
      }}
    >
      <LaunchPicture />
    </div>
  );
}
