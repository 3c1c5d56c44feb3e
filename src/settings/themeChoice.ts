import { AppStorage } from '../platform/AppStorage.ts';
import { readStoredThemeMode, type ThemeMode, themeChangeProvider } from '../ui/theme.ts';

/** The stored form of the choice: one flag for each switch of the page. */
const flags = { dark: 'valueOne', light: 'valueTwo', system: 'valueThree' } satisfies Record<ThemeMode, string>;

const modes = Object.keys(flags) as ThemeMode[];

function readThemeSelect(): Record<string, unknown> | null {
  try {
    return JSON.parse(AppStorage.getString('themeSelect') || 'null');
  } catch {
    return null;
  }
}

export function readThemeChoice(): ThemeMode {
  const stored = readThemeSelect();
  return modes.find((mode) => stored?.[flags[mode]] === true) ?? readStoredThemeMode();
}

export function applyThemeChoice(chosen: ThemeMode): void {
  void AppStorage.setString('theme', chosen);
  themeChangeProvider.holder.refresh();
  const select = Object.fromEntries(modes.map((mode) => [flags[mode], mode === chosen]));
  void AppStorage.setString('themeSelect', JSON.stringify(select));
}
