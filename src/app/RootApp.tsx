/*
 * Stacks the app: the navigator with its pages, then toasts, then the launch cover's handling, and
 * hands FailedPage down through context.
 */
import { useSetUp, useWatch } from '../pages/index.ts';
import { NavigatorView } from '../pages/NavigatorView.tsx';
import { PageFailedView } from '../pages/page.tsx';
import { callHost } from '../platform/host.ts';
import { ToastLayer } from '../ui/ToastLayer.tsx';
import { themeChangeProvider } from '../ui/theme.ts';
import { FailedPage } from './FailedPage.tsx';
import { LaunchOverlay } from './LaunchOverlay.tsx';

export function RootApp() {
  useWatch(themeChangeProvider);
  // A host that can't keep the screen upright is ignored, so the app starts all the same.
  useSetUp(() => void callHost('system', 'keepPortrait').catch(() => {}));
  return (
    <PageFailedView.Provider value={FailedPage}>
      <div class="relative h-full overflow-hidden bg-surface">
        <NavigatorView />
      </div>
      <ToastLayer />
      <LaunchOverlay />
    </PageFailedView.Provider>
  );
}
