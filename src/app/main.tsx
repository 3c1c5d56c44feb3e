import { render } from 'preact';
import '../ui/theme.css';
import { AnalyticsTracker } from '../net/AnalyticsTracker.ts';
import { loginUserProvider } from '../net/LoginUserNotifier.ts';
import { extraBeforeReload, followBackButton } from '../pages/history.ts';
import { goToLocation, navigator } from '../pages/index.ts';
import { AppChannel } from '../platform/AppChannel.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { standInHost } from '../platform/standIns.ts';
import { loadLaterIcons } from '../ui/Icon.tsx';
import { loadLaunchAssets } from './launch.ts';
import { followFirstPage, launchOver } from './navigationReady.ts';
import { LocationPage } from './pages.ts';
import { RootApp } from './RootApp.tsx';
import { appRouter, loginRedirect } from './routes.tsx';

/** Opens the page of the address; without one that leads anywhere the start decision says which. */
function openFirstPage() {
  navigator.useRouter(appRouter);
  followFirstPage();
  goToLocation(window.location.pathname + window.location.search, extraBeforeReload());
  if (!navigator.top) goToLocation('/');
  followBackButton();
  loginUserProvider.watch(() => {
    const login = loginRedirect(navigator.location);
    if (login) goToLocation(login);
  });
}

async function main() {
  standInHost();
  await Promise.allSettled([AppStorage.init(), loadLaunchAssets(), AppChannel.loadNameAtStart()]);
  AnalyticsTracker.start();
  openFirstPage();
  render(<RootApp />, document.getElementById('app') as HTMLElement);
  await launchOver;
  void Promise.allSettled([loadLaterIcons(), LocationPage.preload()]);
  const { initAfterConsent } = await import('./afterConsent.ts');
  await initAfterConsent();
}

void main();
