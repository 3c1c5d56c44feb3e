/*
 * Launches the app: preparation of storage and channel runs beside the loading of the first page,
 * then the address decides what opens and the tree is drawn into the app element. What the first
 * screen can do without, such as later icons, the other locations and the work after consent,
 * waits for launchOver.
 */
import { render } from 'preact';
import '../ui/theme.css';
import { AnalyticsTracker, loginUserProvider } from '../net/index.ts';
import { extraBeforeReload, followBackButton } from '../pages/history.ts';
import { goToLocation, navigator } from '../pages/index.ts';
import { ignoreSecondTaps } from '../pages/secondTaps.ts';
import { AppChannel } from '../platform/AppChannel.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { standInHost } from '../platform/standIns.ts';
import { loadLaterIcons } from '../ui/Icon.tsx';
import { placeLaunchLogo } from './launch.ts';
import { followFirstPage, launchOver } from './navigationReady.ts';
import { LocationPage } from './pages.ts';
import { RootApp } from './RootApp.tsx';
import { appRouter, loginRedirect } from './routes.tsx';
import { preloadFirstPage } from './SplashPage.tsx';

/** A home has somebody to greet, also when the phone opens the app again after a session has ended there. */
const isEmptyHome = (path: string) => /^\/(doctor|company)$/.test(path) && !loginUserProvider.read().user;

/** Opens the page of the address; without one that leads anywhere the start decision says which. */
function openFirstPage() {
  navigator.useRouter(appRouter);
  // Has to watch before the first goToLocation, or that navigation would go unnoticed and the
  // launch cover's timing would miss it.
  followFirstPage();
  const { pathname, search } = window.location;
  goToLocation(isEmptyHome(pathname) ? '/' : pathname + search, extraBeforeReload());
  if (!navigator.top) goToLocation('/');
  followBackButton();
  ignoreSecondTaps();
  loginUserProvider.watch(() => {
    const login = loginRedirect(navigator.location);
    if (login) goToLocation(login);
  });
}

async function main() {
  standInHost();
  void placeLaunchLogo();
  // With allSettled a failed preparation still lets the launch go on.
  const opened = Promise.allSettled([AppStorage.init(), AppChannel.loadNameAtStart()]);
  void preloadFirstPage(AppStorage.getInt('userType') > 0);
  await opened;
  AnalyticsTracker.start();
  openFirstPage();
  // Drawn only now, so that the navigator already holds the first page.
  render(<RootApp />, document.getElementById('app') as HTMLElement);
  await launchOver;
  void Promise.allSettled([loadLaterIcons(), LocationPage.preload()]);
  const { initAfterConsent } = await import('./afterConsent.ts');
  await initAfterConsent();
}

void main();
