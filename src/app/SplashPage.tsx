import { useState } from 'preact/hooks';
import { CandidateJobsTab, startFeed } from '../jobs/pages.ts';
import { isEmployerUser, isLoggedIn } from '../net/LoginUserNotifier.ts';
import { goToLocation, useAfterFirstFrame, useRoute } from '../pages/index.ts';
import { ThemedStatusBar } from '../ui/ThemedStatusBar.tsx';
import { FailedPage } from './FailedPage.tsx';
import { LaunchPicture } from './LaunchOverlay.tsx';
import { LaunchOverlayController } from './LaunchOverlayController.ts';
import { CandidateMainShell, EmployerMainShell, LocationPage } from './pages.ts';
import { decideStartRoute } from './startRoute.ts';

const startTalents = async () => (await import('../employer/pages.ts')).startTalents();

async function preloadEmployerHome() {
  const { EmployerTalentTab } = await import('../employer/pages.ts');
  await Promise.all([EmployerMainShell.preload(), EmployerTalentTab.preload()]);
}

/** The code of the likely first page comes while the service is still being asked. */
async function preloadFirstPage() {
  // Whatever fails here is loaded, and can be tried again, when its page opens.
  try {
    if (!isLoggedIn()) await LocationPage.preload();
    else if (isEmployerUser()) await preloadEmployerHome();
    else await Promise.all([CandidateMainShell.preload(), CandidateJobsTab.preload()]);
  } catch {}
}

/** Works out where the person belongs; also run again after signing in or out and after a change of role. */
export function SplashPage() {
  const route = useRoute();
  const [failed, setFailed] = useState(false);

  const goToStartRoute = async () => {
    setFailed(false);
    try {
      void preloadFirstPage();
      const target = await decideStartRoute();
      if (target === '/doctor') void startFeed().catch(() => {});
      if (target === '/company') void startTalents().catch(() => {});
      if (route.isOpen()) goToLocation(target);
    } catch (error) {
      console.log(`[launch] no start route: ${error}`);
      setFailed(true);
      LaunchOverlayController.hide();
    }
  };
  useAfterFirstFrame(goToStartRoute);

  if (!failed) {
    return (
      <ThemedStatusBar light>
        <LaunchPicture />
      </ThemedStatusBar>
    );
  }
  return (
    <div class="h-full bg-surface">
      <FailedPage onRetry={goToStartRoute} />
    </div>
  );
}
