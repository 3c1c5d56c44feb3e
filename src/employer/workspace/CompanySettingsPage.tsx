/*
 * Lists the company's settings as rows that open further pages, with one switch and a button for
 * logging out. Only the switch keeps something here: its value is read from `AppStorage` when the
 * page appears, and a change goes to the page's state, to the storage and out as an event. The
 * rows hold no state of their own.
 */
import { useState } from 'preact/hooks';
import { GreetingSettingsPage } from '../../im/pages.ts';
import { pushLocation, pushPage } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import {
  AboutPage,
  AccountManagementPage,
  askToLogOut,
  CompanyNotificationSettingsPage,
} from '../../settings/pages.ts';
import { CompanyRecommendSettingChanged } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import { Page } from '../../ui/Page.tsx';
import { SettingsDivider, SettingsGroupCard, SettingsRow, settingsCaptionStyle } from '../../ui/settingsKit.tsx';
import { ToggleSwitch } from '../../ui/ToggleSwitch.tsx';
import { WorkAddressListPage } from '../pages.ts';

/**
 * The stored choice is found by this key; under another one the page would fall back to the
 * default and ignore what was chosen before.
 */
const RECOMMENDS = 'companyRecommendSetting';

export function CompanySettingsPage() {
  // Given as a function, so the storage is read when the page is first drawn and not at each
  // redraw. Without a stored choice the recommendations count as on.
  const [recommends, setRecommends] = useState(() => AppStorage.getBool(RECOMMENDS, true));
  // The state moves the switch at once, the storage keeps the choice for the next visit, and the
  // event tells whoever listens now. The write is not awaited, so a listener should take the
  // choice from the event, as the storage may still be behind.
  const changeRecommends = (on: boolean) => {
    setRecommends(on);
    void AppStorage.setBool(RECOMMENDS, on);
    EventBus.fire(new CompanyRecommendSettingChanged(on));
  };
  return (
    <Page title="设置" background="subtle">
      <div class="px-16 pt-12 pb-24 flex flex-col gap-12">
        <SettingsGroupCard>
          <SettingsRow title="工作地点管理" onTap={() => void pushPage(<WorkAddressListPage />)} />
        </SettingsGroupCard>
        <SettingsGroupCard>
          <SettingsRow title="账号管理" onTap={() => void pushPage(<AccountManagementPage />)} />
        </SettingsGroupCard>
        <SettingsGroupCard>
          <SettingsRow title="通知与提醒" onTap={() => void pushPage(<CompanyNotificationSettingsPage />)} />
          <SettingsDivider />
          <SettingsRow title="打招呼语" onTap={() => void pushPage(<GreetingSettingsPage />)} />
          <SettingsDivider />
          <SettingsRow title="关于我们" onTap={() => void pushPage(<AboutPage />)} />
        </SettingsGroupCard>
        <SettingsGroupCard>
          <SettingsRow title="切换身份" value="切换至我要求职" onTap={() => void pushLocation('/my/user_type')} />
        </SettingsGroupCard>
        <SettingsGroupCard>
          <SettingsRow
            title="个性化推荐"
            end={<ToggleSwitch label="个性化推荐" value={recommends} onChange={changeRecommends} />}
          />
          <p class={`px-16 pb-12 ${settingsCaptionStyle}`}>
            通过你发布的职位信息、授权的位置信息，软件使用习惯，为你精准推荐人才。关闭后，我们不再为你精准推荐人才。
          </p>
        </SettingsGroupCard>
        <button
          type="button"
          class="mt-12 h-50 rounded-12 bg-surface text-14 font-semibold text-secondary active:bg-second"
          onClick={() => void askToLogOut()}
        >
          退出登录
        </button>
      </div>
    </Page>
  );
}
