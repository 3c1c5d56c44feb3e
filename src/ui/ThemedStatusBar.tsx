import type { ComponentChildren } from 'preact';
import { useEffect } from 'preact/hooks';
import { useShownAgain, useWatch } from '../pages/index.ts';
import { callHost } from '../platform/host.ts';
import { themeChangeProvider } from './theme.ts';

interface Props {
  children: ComponentChildren;
  /** Light symbols in both themes, for a page with a dark or coloured top. */
  light?: boolean;
}

/** Keeps the phone's own clock and battery symbols readable on the page that it holds. */
export function ThemedStatusBar({ children, light }: Props) {
  const dark = useWatch(themeChangeProvider);
  const apply = () => void callHost('system', 'setStatusBarIcons', light || dark ? 'light' : 'dark').catch(() => {});
  useEffect(apply, [light, dark]);
  useShownAgain(apply);
  return <>{children}</>;
}
