/*
 * Offers dark, light and system as three switches of which the chosen one is on. Switching one on
 * applies the theme and then records it in the page's state, which turns the other switches off,
 * since each compares its own mode with that state.
 */
import { useState } from 'preact/hooks';
import { Page } from '../ui/Page.tsx';
import { SettingsGroup, SettingsRow } from '../ui/settingsKit.tsx';
import { ToggleSwitch } from '../ui/ToggleSwitch.tsx';
import type { ThemeMode } from '../ui/theme.ts';
import { applyThemeChoice, readThemeChoice } from './themeChoice.ts';

const choices: [ThemeMode, string][] = [
  ['dark', '黑夜模式'],
  ['light', '明亮模式'],
  ['system', '跟随系统'],
];

export function ThemeSettingPage() {
  // The function itself is passed, so the choice is read on the first render only.
  const [chosen, setChosen] = useState(readThemeChoice);
  /** One is always on: the chosen one can't be switched off, only another one on. */
  const choose = (mode: ThemeMode, isOn: boolean) => {
    if (!isOn) return;
    applyThemeChoice(mode);
    setChosen(mode);
  };
  return (
    <Page title="主题色选择" background="subtle">
      <div class="px-16 pt-12 pb-24">
        <SettingsGroup title="主题模式">
          {choices.map(([mode, label]) => (
            <SettingsRow
              key={mode}
              title={label}
              end={<ToggleSwitch label={label} value={mode === chosen} onChange={(isOn) => choose(mode, isOn)} />}
            />
          ))}
        </SettingsGroup>
      </div>
    </Page>
  );
}
