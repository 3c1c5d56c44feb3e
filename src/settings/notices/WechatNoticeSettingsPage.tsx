import { pushPage, useHolder, useShownAgain, useWatch } from '../../pages/index.ts';
import { useWechatBinding } from '../../subjects/account/useWechatBinding.ts';
import { confirmed } from '../../ui/dialog.tsx';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { perform, performAsked } from '../../ui/perform.ts';
import { SettingsGroup, SettingsRow } from '../../ui/settingsKit.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { AccountManagementPage } from '../pages.ts';
import {
  candidatePushSettingsProvider,
  employerPushSettingsProvider,
  type PushSettingsProvider,
} from './PushSettingsNotifier.ts';
import { PushSettingsFrame, PushSwitchRow } from './pushSettingsViews.tsx';

interface Props {
  provider: PushSettingsProvider;
  /** What the notices about resumes are called. */
  resumeNotices: string;
}

export const WechatNoticeSettingsPage = () => (
  <WechatNotices provider={candidatePushSettingsProvider} resumeNotices="简历交换相关提醒" />
);

export const CompanyWechatNoticeSettingsPage = () => (
  <WechatNotices provider={employerPushSettingsProvider} resumeNotices="简历投递/邀请相关提醒" />
);

/** Notices by WeChat need both: the person reads the service account there, and wants to hear from it. */
function WechatNotices({ provider, resumeNotices }: Props) {
  const settings = useHolder(provider);
  const isOn = useWatch(provider, ({ data }) => data?.setting?.mp === 1 && data.mp !== null);
  // The WeChat account may have been unbound there.
  useShownAgain(() => void settings.load());
  return (
    <PushSettingsFrame title="微信通知" provider={provider}>
      {isOn ? <NoticesOn provider={provider} /> : <NoticesOff provider={provider} resumeNotices={resumeNotices} />}
    </PushSettingsFrame>
  );
}

function NoticesOff({ provider, resumeNotices }: Props) {
  const settings = useHolder(provider);
  const { bindWechat, openBindPage } = useWechatBinding({ account: settings, done: '微信绑定成功' });
  const turnOn = () => {
    const { data } = settings.state;
    if (data?.mp?.subscribed === 1) return perform(() => settings.switchKind('mp', true));
    return data?.wechat_app ? openBindPage() : bindWechat();
  };
  const notices: [IconName, string][] = [
    ['chat', '聊天沟通与消息提醒'],
    ['calendar', '面试通知类提醒'],
    ['document', resumeNotices],
  ];
  return (
    <>
      <h2 class="mt-10 px-4 text-16 font-medium">开启微信通知后，可以收到以下提醒</h2>
      <ul class="px-16 rounded-12 bg-surface">
        {notices.map(([icon, text]) => (
          <li key={icon} class="min-h-54 py-14 flex items-center gap-12 text-15">
            <Icon name={icon} class="text-link" />
            <span class="flex-1 min-w-0">{text}</span>
            <Icon name="check" size={18} class="text-link" />
          </li>
        ))}
      </ul>
      <ThemedButton class="w-full min-h-48" label="立即开启" onClick={turnOn} />
    </>
  );
}

function NoticesOn({ provider }: { provider: PushSettingsProvider }) {
  const settings = useHolder(provider);
  const account = useWatch(provider, ({ data }) => data?.mp?.nickname);

  const turnOff = () =>
    performAsked(
      {
        title: '确认关闭微信通知？',
        message: '关闭后，您将不能继续在微信公众号中接收消息提醒，可能错误重要机会',
      },
      () => settings.switchKind('mp', false),
      { running: '关闭中...', done: '关闭成功' },
    );
  const changeAccount = async () => {
    const isWanted = await confirmed({
      title: '友情提示',
      message: '更换接受消息通知的微信，需要离开本页面去解绑微信，确定更换吗？',
      cancelText: '再想想',
      confirmText: '去解绑微信',
    });
    if (isWanted) await pushPage(<AccountManagementPage />);
  };

  return (
    <>
      <SettingsGroup>
        <SettingsRow
          title="微信通知"
          subtitle="已开启，您可在微信服务号中收到重要消息提醒"
          value="点击关闭"
          onTap={() => void turnOff()}
        />
        <SettingsRow title="已绑定微信" value={account} onTap={() => void changeAccount()} />
      </SettingsGroup>
      <SettingsGroup title="设置接收的提醒类型">
        <PushSwitchRow provider={provider} kind="mp_chat" title="聊天沟通消息" />
        <PushSwitchRow provider={provider} kind="mp_interview" title="面试通知" />
        <PushSwitchRow provider={provider} kind="mp_exchange" title="简历交换请求提醒" />
      </SettingsGroup>
    </>
  );
}
