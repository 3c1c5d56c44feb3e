import { NavigatorView } from '../pages/NavigatorView.tsx';
import { useWatch } from '../pages/index.ts';
import { ToastLayer } from '../ui/ToastLayer.tsx';
import { themeChangeProvider } from '../ui/theme.ts';
import { LaunchOverlay } from './LaunchOverlay.tsx';

export function RootApp() {
  useWatch(themeChangeProvider);
  return (
    <>
      <NavigatorView />
      <ToastLayer />
      <LaunchOverlay />
    </>
  );
}
