/*
 * Lets the person choose what is pushed to the phone and at which hours. Each role's page passes
 * its provider and the switches that only it has to a shared frame, which adds the quiet hours and
 * the chat switch. Changes go through the provider's holder, and the rows redraw from its watched
 * state.
 */
import type { ComponentChildren } from 'preact';
import { useHolder, useWatch } from '../../pages/index.ts';
import { showLinkedColumnPicker } from '../../pickers/optionPickers.ts';
import { perform } from '../../ui/perform.ts';
import { SettingsGroup, SettingsRow } from '../../ui/settingsKit.tsx';
import { disturbHourTable, formatDisturbPeriod, hourText } from './disturbHours.ts';
import {
  candidatePushSettingsProvider,
  employerPushSettingsProvider,
  type PushSettingsProvider,
} from './PushSettingsNotifier.ts';
import { PushSettingsFrame, PushSwitchRow } from './pushSettingsViews.tsx';

export const PushSettingsPage = () => (
  <PushKinds provider={candidatePushSettingsProvider}>
    <PushSwitchRow
      provider={candidatePushSettingsProvider}
      kind="job"
      title="向我推荐职位"
      subtitle="关闭后将不再向你推送相关职位的通知"
    />
    <PushSwitchRow
      provider={candidatePushSettingsProvider}
      kind="gonggao"
      title="公开招聘推送"
      subtitle="关闭后将不再向您推送公开招聘公告的通知"
    />
    <PushSwitchRow
      provider={candidatePushSettingsProvider}
      kind="view_me"
      title="看过我的单位"
      subtitle={'关闭后将不再向您推送"哪些单位浏览过您的信息"的通知'}
    />
  </PushKinds>
);

export const CompanyPushSettingsPage = () => (
  <PushKinds provider={employerPushSettingsProvider}>
    <PushSwitchRow
      provider={employerPushSettingsProvider}
      kind="resume"
      title="向我推荐求职者"
      subtitle="关闭后将不再向你推送相关求职者的通知"
    />
    <PushSwitchRow
      provider={employerPushSettingsProvider}
      kind="view_me"
      title="看过我的求职者"
      subtitle={'关闭后将不再向您推送"哪些求职者浏览过您的信息"的通知'}
    />
  </PushKinds>
);

/** What is pushed to the phone, and when. `children` are the kinds that only one role has. */
function PushKinds({ provider, children }: { provider: PushSettingsProvider; children: ComponentChildren }) {
  // Only an explicit 1 counts as on, so the row with the period stays away while the setting is
  // missing or 0.
  const isQuiet = useWatch(provider, ({ data }) => data?.setting?.disturb === 1);
  return (
    <PushSettingsFrame title="消息推送设置" provider={provider}>
      <SettingsGroup title="免打扰设置">
        <PushSwitchRow
          provider={provider}
          kind="disturb"
          title="消息免打扰"
          subtitle="开启后，在指定时间内将不再接受消息推送"
        />
        {isQuiet && <DisturbPeriodRow provider={provider} />}
      </SettingsGroup>
      <SettingsGroup title="聊天消息推送">
        <PushSwitchRow
          provider={provider}
          kind="chat"
          title="接收聊天消息通知"
          subtitle="关闭后将不再向你推送聊天消息通知"
        />
      </SettingsGroup>
      <SettingsGroup title="职位推送">{children}</SettingsGroup>
    </PushSettingsFrame>
  );
}

/**
 * Shows the quiet hours and lets the person pick both ends at once, since the service takes them
 * in a single change.
 */
function DisturbPeriodRow({ provider }: { provider: PushSettingsProvider }) {
  const settings = useHolder(provider);
  const [begin, end] = useWatch(provider, ({ data }) => [data?.setting?.disturb_begin, data?.setting?.disturb_end]);

  const save = async (texts: string[]) => {
    // The picker answers with texts, while the service wants whole hours. `parseInt` stops at the
    // first character that isn't a digit, so "22:00" would give 22; a text must therefore begin
    // with its hour. The zeros stand in only for a text that is missing.
    const [from = 0, to = 0] = texts.map((text) => Number.parseInt(text, 10));
    await perform(() => settings.setDisturbTime(from, to), { running: '', done: '设置成功' });
  };
  // Compares with null because hour 0 is midnight and a valid choice; a plain truth test would
  // lose it.
  const textOf = (hour?: number | null) => hour != null && hourText(hour);
  // Turns the false of a missing hour into null, so the picker gets either a text or null for each
  // column.
  const chosen = [textOf(begin) || null, textOf(end) || null];
  const pick = () => showLinkedColumnPicker(['开始时间', '结束时间'], disturbHourTable, save, chosen);

  return <SettingsRow title="免打扰时段" value={formatDisturbPeriod(begin, end)} onTap={() => void pick()} />;
}
