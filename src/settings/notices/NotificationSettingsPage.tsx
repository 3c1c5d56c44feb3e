/*
 * Shows by which ways the person is told of news, with one view for both roles. The exported pages
 * only choose the settings provider and the two subpages of their role; the view and its switches
 * then work on that provider. The phone's own permission for notifications is kept apart from it,
 * as local state, and both are asked for again when the page is resumed.
 */
import type { ComponentType } from 'preact';
import { useState } from 'preact/hooks';
import { pushPage, useHolder, useResumed, useRoute, useSetUp, useWatch } from '../../pages/index.ts';
import { openAppSettings } from '../../platform/permissions.ts';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { SmallTagBadge } from '../../ui/SmallTagBadge.tsx';
import { SettingsGroup, SettingsRow, settingsCaptionStyle, settingsRowTitleStyle } from '../../ui/settingsKit.tsx';
import { showLoading } from '../../ui/toast.tsx';
import {
  CompanyPushSettingsPage,
  CompanyWechatNoticeSettingsPage,
  PushSettingsPage,
  WechatNoticeSettingsPage,
} from '../pages.ts';
import {
  candidatePushSettingsProvider,
  employerPushSettingsProvider,
  type PushSettingsProvider,
} from './PushSettingsNotifier.ts';
import { PushSettingsFrame, PushSwitchRow } from './pushSettingsViews.tsx';

export const NotificationSettingsPage = () => (
  <Reminders
    provider={candidatePushSettingsProvider}
    PushPage={PushSettingsPage}
    WechatPage={WechatNoticeSettingsPage}
  />
);

export const CompanyNotificationSettingsPage = () => (
  <Reminders
    provider={employerPushSettingsProvider}
    PushPage={CompanyPushSettingsPage}
    WechatPage={CompanyWechatNoticeSettingsPage}
  />
);

/**
 * All three must belong to the same role, or the subpages would change other settings than those
 * shown here.
 */
interface Props {
  provider: PushSettingsProvider;
  PushPage: ComponentType;
  WechatPage: ComponentType;
}

/** All ways in which the person hears of news. */
function Reminders({ provider, PushPage, WechatPage }: Props) {
  const settings = useHolder(provider);
  const route = useRoute();
  // Starts as allowed, so the card about blocked notifications doesn't flash up before the phone
  // has answered.
  const [isAllowed, setAllowed] = useState(true);
  // An answer that comes after the page was closed is dropped, and a failed question keeps the
  // last answer.
  const refreshPermission = () =>
    PermissionHelper.isNotificationGranted().then(
      (answer) => route.isOpen() && setAllowed(answer),
      () => {},
    );
  useSetUp(() => void refreshPermission());
  // The phone's settings and WeChat are where much of this is changed.
  useResumed(() => {
    // The permission and the settings are fetched side by side, as neither needs the other.
    void refreshPermission();
    showLoading();
    void settings.load();
  });

  // Needs a value in `data.mp` and a switch that isn't 0. A switch that is missing counts as on,
  // so with `data.mp` present only an explicit 0 brings the badge back.
  const hasWechatNotices = useWatch(provider, ({ data }) => data?.mp != null && data.setting?.mp !== 0);
  return (
    <PushSettingsFrame title="通知与提醒" provider={provider}>
      {!isAllowed && <BlockedNotificationsCard />}
      <SettingsGroup title="消息接收方式">
        <SettingsRow title="消息推送设置" onTap={() => void pushPage(<PushPage />)} />
        <SettingsRow
          title="微信通知"
          subtitle="在微信上接收面试通知等重要消息"
          value={!hasWechatNotices && <SmallTagBadge text="推荐开启" />}
          onTap={() => void pushPage(<WechatPage />)}
        />
        <PushSwitchRow provider={provider} kind="sms" title="短信通知" subtitle="通过短信接收重要消息" />
      </SettingsGroup>
      <SettingsGroup title="消息提示方式">
        <PushSwitchRow provider={provider} kind="sound" title="声音与振动" />
        <PushSwitchRow
          provider={provider}
          kind="top_banner"
          title="APP顶部横幅提醒"
          subtitle="在使用过程中，重要消息会收到顶部提醒"
        />
      </SettingsGroup>
    </PushSettingsFrame>
  );
}

/**
 * Leads to the phone's notification settings. Coming back resumes the page, which asks for the
 * permission again and drops this card if it was granted.
 */
const BlockedNotificationsCard = () => (
  <button
    type="button"
    class="px-16 py-14 flex items-center gap-12 rounded-12 bg-surface text-left active:bg-second"
    onClick={() => void openAppSettings('notification')}
  >
    <span class="flex-1 min-w-0">
      <span class={`block font-medium ${settingsRowTitleStyle}`}>新消息通知</span>
      <span class={`block mt-4 ${settingsCaptionStyle}`}>你已关闭系统消息通知，打开可及时获知重要信息</span>
    </span>
    <span class="shrink-0 px-14 py-6 rounded-full bg-brand text-13 text-on-brand">去开启</span>
  </button>
);
