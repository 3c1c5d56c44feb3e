import { useState } from 'preact/hooks';
import { goToLocation, useAfterFirstFrame, useRoute } from '../pages/index.ts';
import { pause } from '../platform/host.ts';
import { ErrorView } from '../ui/ErrorView.tsx';
import { LaunchOverlayController } from './LaunchOverlayController.ts';
import { startHasNavigated } from './navigationReady.ts';
import { decideStartRoute } from './startRoute.ts';

const SHORTEST_COVER = 800;
/** The first page is laid out under the cover before that begins to fade. */
const LAYOUT_TIME = 140;

/** Works out where the person belongs; also run again after signing in or out and after a change of role. */
export function SplashPage() {
  const route = useRoute();
  const [startTime] = useState(() => performance.now());
  const [failed, setFailed] = useState(false);

  const goToStartRoute = async () => {
    setFailed(false);
    try {
      const target = await decideStartRoute();
      const covered = LaunchOverlayController.visible.read();
      const rest = SHORTEST_COVER - (performance.now() - startTime);
      if (covered && rest > 0) await pause(rest);
      if (!route.isTop()) return;
      goToLocation(target);
      startHasNavigated();
      if (covered) setTimeout(LaunchOverlayController.hide, LAYOUT_TIME);
    } catch (error) {
      console.log(`[launch] no start route: ${error}`);
      setFailed(true);
      LaunchOverlayController.hide();
    }
  };
  useAfterFirstFrame(goToStartRoute);

  return <div class="h-full bg-surface">{failed && <ErrorView message="没有打开成功" onRetry={goToStartRoute} />}</div>;
}
