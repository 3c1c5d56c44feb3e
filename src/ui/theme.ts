import { AppStorage } from '../platform/AppStorage.ts';
import { keptHolder, StateHolder } from '../state/index.ts';

export type ThemeMode = 'light' | 'dark' | 'system';

export function readStoredThemeMode(): ThemeMode {
  const stored = AppStorage.getString('theme');
  return stored === 'dark' || stored === 'system' ? stored : 'light';
}

const phoneIsDark = () => matchMedia('(prefers-color-scheme: dark)');

const isDark = () => {
  const mode = readStoredThemeMode();
  return mode === 'dark' || (mode === 'system' && phoneIsDark().matches);
};

/** Whether the app is dark. The theme page stores its choice and calls `refresh`; the phone may change too. */
class ThemeHolder extends StateHolder<boolean> {
  refresh = (): void => {
    const root = document.documentElement;
    const dark = isDark();
    const apply = () => {
      root.dataset.theme = dark ? 'dark' : 'light';
      this.setState(dark);
    };
    const isFirst = root.dataset.theme === undefined;
    if (isFirst || dark === this.state || !document.startViewTransition) apply();
    // A hidden page changes without the movement, and says so as a failure.
    else document.startViewTransition(apply).ready.catch(() => {});
  };
}

export const themeChangeProvider = keptHolder(
  (ref) => new ThemeHolder(ref, false),
  (holder) => {
    holder.refresh();
    phoneIsDark().addEventListener('change', holder.refresh);
  },
  { ofDevice: true },
);
