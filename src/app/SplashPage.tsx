import { useState } from 'preact/hooks';
import { CandidateJobsTab, startFeed } from '../jobs/pages.ts';
import { isEmployerUser, isLoggedIn } from '../net/index.ts';
import { goToLocation, useRoute, useSetUp } from '../pages/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { pause } from '../platform/host.ts';
import { ThemedStatusBar } from '../ui/ThemedStatusBar.tsx';
import { FailedPage } from './FailedPage.tsx';
import { LaunchPicture } from './LaunchOverlay.tsx';
import { LaunchOverlayController } from './LaunchOverlayController.ts';
import { CandidateMainShell, EmployerMainShell, LaunchPrivacyPage, LocationPage } from './pages.ts';
import { decideStartRoute } from './startRoute.ts';

const startTalents = async () => (await import('../employer/pages.ts')).startTalents();

async function preloadEmployerHome() {
  const { EmployerTalentTab } = await import('../employer/pages.ts');
  await Promise.all([EmployerMainShell.preload(), EmployerTalentTab.preload()]);
}

const preloadCandidateHome = () => Promise.all([CandidateMainShell.preload(), CandidateJobsTab.preload()]);

async function preloadSignIn() {
  const { LoginPage } = await import('../auth/pages.ts');
  const page = AppStorage.getBool('agreeLicense') ? LoginPage : LaunchPrivacyPage;
  await Promise.all([LocationPage.preload(), page.preload()]);
}

/** The code of the likely first page comes while the session is still being opened, and the service asked. */
export async function preloadFirstPage(signedIn: boolean): Promise<void> {
  const preload = !signedIn ? preloadSignIn : isEmployerUser() ? preloadEmployerHome : preloadCandidateHome;
  // Whatever fails here is loaded, and can be tried again, when its page opens.
  await preload().catch(() => {});
}

/** Works out where the person belongs; also run again after signing in or out and after a change of role. */
export function SplashPage() {
  const route = useRoute();
  const [failed, setFailed] = useState(false);

  const goToStartRoute = async () => {
    setFailed(false);
    try {
      const loaded = preloadFirstPage(isLoggedIn());
      const target = await decideStartRoute();
      const start = target === '/doctor' ? startFeed : target === '/company' ? startTalents : undefined;
      await start?.().catch(() => {});
      await loaded;
      // Its requests leave before the home is drawn, which keeps a slow phone busy.
      await pause(0);
      if (route.isOpen()) goToLocation(target);
    } catch (error) {
      console.log(`[launch] no start route: ${error}`);
      setFailed(true);
      LaunchOverlayController.hide();
    }
  };
  useSetUp(() => void goToStartRoute());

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
