import { render } from 'preact';
import '../ui/theme.css';
import { loginUserProvider } from '../net/LoginUserNotifier.ts';
import { followBackButton } from '../pages/history.ts';
import { goToLocation, navigator } from '../pages/index.ts';
import { AppChannel } from '../platform/AppChannel.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { standInHost } from '../platform/standIns.ts';
import { LaunchOverlayController } from './LaunchOverlayController.ts';
import { loadLaunchAssets } from './launch.ts';
import { startHasNavigated } from './navigationReady.ts';
import { RootApp } from './RootApp.tsx';
import { appRouter } from './routes.tsx';

/** Opens the page of the address, which the start decision follows unless a page of its own was asked for. */
function openFirstPage() {
  navigator.useRouter(appRouter);
  const address = window.location.pathname + window.location.search;
  goToLocation(address);
  followBackButton();
  if (!['/', '/splash'].includes(navigator.top?.location ?? '/')) {
    startHasNavigated();
    setTimeout(LaunchOverlayController.hide, 140);
  }
  // Signing out on a page that needs a login leads away from it.
  loginUserProvider.watch(() => {
    const location = navigator.top?.location;
    if (location && appRouter.match(location, null)?.at(-1)?.location === '/login') goToLocation('/login');
  });
}

async function main() {
  standInHost();
  await Promise.allSettled([AppStorage.init(), loadLaunchAssets(), AppChannel.loadNameAtStart()]);
  openFirstPage();
  render(<RootApp />, document.getElementById('app') as HTMLElement);
}

void main();
