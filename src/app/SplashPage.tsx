import { useState } from 'preact/hooks';
import { goToLocation, useAfterFirstFrame, useRoute } from '../pages/index.ts';
import { pause } from '../platform/host.ts';
import { FailedPage } from './FailedPage.tsx';
import { LaunchOverlayController } from './LaunchOverlayController.ts';
import { decideStartRoute } from './startRoute.ts';

const SHORTEST_COVER = 800;

/** Works out where the person belongs; also run again after signing in or out and after a change of role. */
export function SplashPage() {
  const route = useRoute();
  const [startTime] = useState(() => performance.now());
  const [failed, setFailed] = useState(false);

  const goToStartRoute = async () => {
    setFailed(false);
    try {
      const target = await decideStartRoute();
      const rest = SHORTEST_COVER - (performance.now() - startTime);
      if (LaunchOverlayController.visible.read() && rest > 0) await pause(rest);
      if (route.isOpen()) goToLocation(target);
    } catch (error) {
      console.log(`[launch] no start route: ${error}`);
      setFailed(true);
      LaunchOverlayController.hide();
    }
  };
  useAfterFirstFrame(goToStartRoute);

  return <div class="h-full bg-surface">{failed && <FailedPage onRetry={goToStartRoute} />}</div>;
}
