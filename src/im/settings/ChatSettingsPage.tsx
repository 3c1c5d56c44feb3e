import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { confirmed } from '../../ui/dialog.tsx';
import { Page } from '../../ui/Page.tsx';
import { perform } from '../../ui/perform.ts';
import { SettingsDivider, SettingsGroupCard, SettingsRow } from '../../ui/settingsKit.tsx';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import { ToggleSwitch } from '../../ui/ToggleSwitch.tsx';
import { showToast } from '../../ui/toast.tsx';
import { ChatAvatar } from '../cards/Speaker.tsx';
import { chatSessionProvider } from '../chat/ChatSessionHolder.ts';
import { ImService } from '../ImService.ts';

/** Their numbers are those of the service. */
const reportReasons: readonly [reasonType: number, text: string][] = [
  [1, '涉黄信息'],
  [2, '涉政信息'],
  [3, '诈骗信息'],
  [4, '骚扰信息'],
  [5, '其他'],
];

const words = { failed: '操作失败，请重试', tell: showToast };

/** What a person can do about the one they talk with. Closes with true when there is no chat any more. */
export function ChatSettingsPage({ peerUid }: { peerUid: string }) {
  const provider = chatSessionProvider(peerUid);
  const session = useHolder(provider);
  const { peerName, peerAvatar, blocked } = useWatch(provider);
  const route = useRoute();

  const switchBlock = async () => {
    const question = { message: '屏蔽后将不再收到对方发来的消息，确定屏蔽？', confirmText: '屏蔽' };
    if (blocked) await perform(session.unblockPeer, words);
    else if (await confirmed(question)) await perform(session.blockPeer, words);
  };

  const report = async () => {
    const { client } = ImService;
    if (!client) return void showToast('IM 未连接，请稍后重试');
    const message = session.state.messages.findLast(({ from_uid }) => from_uid === peerUid);
    if (!message) return void showToast('暂无可举报的消息');
    const reason = await showTitledBottomSheet<number>(
      (close) =>
        reportReasons.map(([reasonType, text]) => (
          <button
            key={reasonType}
            type="button"
            class="sheet-row border-t border-second"
            onClick={() => close(reasonType)}
          >
            {text}
          </button>
        )),
      '举报该用户',
    );
    if (reason === null) return;
    const send = () => client.reportMessage(message.msg_id, reason);
    await perform(send, { done: '举报成功，我们会尽快处理', failed: '举报失败，请重试', tell: showToast });
  };

  const clearHistory = async () => {
    if (session.state.convId === '') return void showToast('暂无聊天记录');
    if (!(await confirmed({ message: '确定清空与该联系人的聊天记录？', confirmText: '清空' }))) return;
    if (await perform(session.clearHistory, { running: '清理中...', ...words })) route.close(true);
  };

  return (
    <Page title="聊天设置" background="subtle">
      <div class="p-12 flex flex-col gap-12">
        <div class="p-16 flex items-center gap-12 rounded-12 bg-surface">
          <ChatAvatar src={peerAvatar} size={48} />
          <h2 class="min-w-0 line-clamp-2 text-17 font-semibold leading-[1.4]">{peerName || '对方'}</h2>
        </div>
        <SettingsGroupCard>
          <SettingsRow
            title="屏蔽联系人"
            subtitle="屏蔽后将不再收到对方发来的消息"
            end={<ToggleSwitch label="屏蔽联系人" value={blocked} onChange={switchBlock} />}
          />
          <SettingsDivider />
          <SettingsRow title="举报" onTap={report} />
          <SettingsDivider />
          <SettingsRow title={<span class="text-urgent">清空聊天记录</span>} onTap={clearHistory} />
        </SettingsGroupCard>
      </div>
    </Page>
  );
}
