/*
 * Lists the ways into the single settings and handles two things itself: clearing the cache and
 * asking to log out. The cache size is measured when the page is set up and again after each
 * clearing, and both go through refreshCacheSize, so the row shows what was last measured. The
 * other rows open a page or, for changing to recruiting, a location.
 */
import { useState } from 'preact/hooks';
import { GreetingSettingsPage } from '../im/pages.ts';
import { pushLocation, pushPage, useSetUp } from '../pages/index.ts';
import { Page } from '../ui/Page.tsx';
import { perform } from '../ui/perform.ts';
import { SettingsDivider, SettingsGroupCard, SettingsRow } from '../ui/settingsKit.tsx';
import { showToast } from '../ui/toast.tsx';
import { askToLogOut } from './askToLogOut.ts';
import { clearCache, formatCacheSize, measureCache } from './cache.ts';
import { AccountManagementPage, NotificationSettingsPage, ThemeSettingPage } from './pages.ts';

export function SettingsPage() {
  // Shown until the first measuring has ended, and kept if that fails.
  const [cacheSize, setCacheSize] = useState('0');
  // Measures first, then formats: 3145728 bytes are divided by 1024 twice and shown as "3.00M".
  const refreshCacheSize = async () => setCacheSize(formatCacheSize(await measureCache()));
  // A failure here is only logged, because nobody asked for the measuring; after a clearing it is
  // told to the person.
  useSetUp(() => void refreshCacheSize().catch((failure) => console.log(`[cache] not measured: ${failure}`)));

  const clear = () => {
    const words = { running: '', done: '缓存清除成功', failed: '缓存清除失败，请重试', tell: showToast };
    // Measuring waits until the deletions have settled, otherwise files about to go would still be
    // counted. As both are one promise, a failed measuring also counts as a failed clearing.
    return perform(() => clearCache().then(refreshCacheSize), words);
  };

  return (
    <Page title="设置" background="subtle">
      <div class="px-16 pt-12 pb-24 flex flex-col gap-12">
        <SettingsGroupCard>
          <SettingsRow icon="avatar" title="账号管理" onTap={() => void pushPage(<AccountManagementPage />)} />
        </SettingsGroupCard>
        <SettingsGroupCard>
          <SettingsRow icon="bell" title="通知与提醒" onTap={() => void pushPage(<NotificationSettingsPage />)} />
          <SettingsDivider afterIcon />
          <SettingsRow icon="greeting" title="打招呼设置" onTap={() => void pushPage(<GreetingSettingsPage />)} />
        </SettingsGroupCard>
        <SettingsGroupCard>
          <SettingsRow icon="exchange" title="我要招人" onTap={() => void pushLocation('/my/user_type')} />
        </SettingsGroupCard>
        <SettingsGroupCard>
          <SettingsRow icon="moon" title="切换主题" onTap={() => void pushPage(<ThemeSettingPage />)} />
          <SettingsDivider afterIcon />
          <SettingsRow icon="trash" title="清除缓存" value={cacheSize} onTap={() => void clear()} />
        </SettingsGroupCard>
        <button
          type="button"
          class="mt-12 h-50 rounded-12 bg-surface text-16 font-medium text-urgent active:bg-second"
          onClick={() => void askToLogOut()}
        >
          退出登录
        </button>
      </div>
    </Page>
  );
}
