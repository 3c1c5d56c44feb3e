/*
 * Lists the conversations of either role and lets a row be opened, muted or deleted. The data and
 * the requests belong to the holder of conversationListProvider; the page calls its methods and
 * redraws with the watched state. The list is loaded again whenever it may have changed elsewhere:
 * when its tab is selected, after a chat page, or on return from the mini program. System notices
 * are marked read and lead to a place that depends on their kind, instead of a chat.
 */
import { useRef, useState } from 'preact/hooks';
import { openResumeUploadMiniProgram, ResumeFillPage } from '../../attachments/pages.ts';
import { isEmployerUser } from '../../net/index.ts';
import { pushPage, useAfterFirstFrame, useEvent, useHolder, useResumed, useWatch } from '../../pages/index.ts';
import { CandidateTabSelectedEvent, MainTabSelectedEvent, OpenActivityTabEvent } from '../../state/events.ts';
import { EventBus, PageStatus } from '../../state/index.ts';
import { pendingActivityKind } from '../../subjects/applications/pendingActivityKind.ts';
import { confirmed } from '../../ui/dialog.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { perform } from '../../ui/perform.ts';
import { RefreshListView } from '../../ui/RefreshListView.tsx';
import { showToast } from '../../ui/toast.tsx';
import { ChatPage } from '../pages.ts';
import type { ImConversation } from '../records.ts';
import { conversationListProvider } from './ConversationListHolder.ts';
import { ConversationRow } from './ConversationRow.tsx';
import { isSystemConversation } from './conversationList.ts';
import { useSteadyRows } from './useSteadyRows.ts';

/** Where the message tab stands in the home of each role. */
const messageTab = () =>
  isEmployerUser() ? { Selected: MainTabSelectedEvent, place: 1 } : { Selected: CandidateTabSelectedEvent, place: 2 };

export function ConversationListPage() {
  const list = useHolder(conversationListProvider);
  const state = useWatch(conversationListProvider);
  const { conversations, status, error, footer } = state;
  const controller = useSteadyRows(conversations);
  // Chosen once for the life of the page, so the event listened to below stays the same. The place
  // is 1 for employers and 2 for candidates.
  const [{ Selected, place }] = useState(messageTab);
  // A ref, because a change needs no redraw. It is set by the resume_guide notice and cleared at
  // the next resume, so coming back to the app for other reasons loads nothing.
  const isInWechat = useRef(false);

  // A chat that was opened first has loaded the list before its own messages were in it.
  useAfterFirstFrame(() => void (status !== PageStatus.initializedState && list.load()));
  useEvent(Selected, ({ index }) => index === place && void list.load());
  useResumed(() => {
    if (!isInWechat.current) return;
    isInWechat.current = false;
    void list.load();
  });

  const openNotice = async (notice: ImConversation) => {
    const { sys_kind } = notice;
    // Marked before anything opens, so the notice counts as read whatever becomes of the page it
    // leads to.
    list.readNotice(notice);
    if (sys_kind === 'viewme' || sys_kind === 'new_jobs') {
      // Set before the event is fired, so whoever handles the event finds the kind already there.
      pendingActivityKind.holder.setState(sys_kind);
      EventBus.fire(new OpenActivityTabEvent(sys_kind));
    } else if (sys_kind === 'resume_parse') {
      await pushPage(<ResumeFillPage />);
      void list.load();
    } else if (sys_kind === 'resume_guide') {
      // Keeps the answer of the opening: only if it is true does the next resume load the list.
      isInWechat.current = await openResumeUploadMiniProgram();
    } else showToast('功能即将上线，敬请期待');
  };
  const openConversation = async (conversation: ImConversation) => {
    if (isSystemConversation(conversation)) return openNotice(conversation);
    await pushPage(<ChatPage peerUid={conversation.peer_uid} />);
    // Waits for pushPage, since the chat may have changed the digest, the unread count or the
    // order.
    void list.load();
  };
  const confirmDelete = async (conversation: ImConversation) => {
    // A peer without a name is called 对方 in the question.
    const message = `确定删除与'${conversation.peer.name || '对方'}'的聊天记录？`;
    if (!(await confirmed({ message, confirmText: '删除' }))) return;
    const remove = () => list.deleteConversation(conversation);
    await perform(remove, { running: '删除中...', failed: '删除失败，请稍后重试', tell: showToast });
  };
  // Is given the conversation with the wished flag, not the loaded one. With 0 loaded and 1 still
  // on its way, a second tap therefore asks for 0 again, which is the opposite of what the row
  // shows.
  const toggleMute = (conversation: ImConversation) =>
    perform(() => list.toggleMute(conversation), { failed: '设置失败，请稍后重试', tell: showToast });

  return (
    <RefreshListView
      entryHeight={72}
      items={conversations}
      controller={controller}
      footer={footer}
      endText="仅展示近1年内活跃的会话"
      onRefresh={list.load}
      onLoadMore={list.loadMore}
      empty={<PageStateView status={status} error={error} onRetry={list.load} empty={<NoConversations />} />}
    >
      {(conversation) => (
        <div key={`im-conv-${conversation.conv_id}`} data-conversation>
          <ConversationRow
            conversation={state.wished(conversation)}
            onOpen={() => openConversation(conversation)}
            onToggleMute={() => toggleMute(state.wished(conversation))}
            onDelete={() => confirmDelete(conversation)}
          />
        </div>
      )}
    </RefreshListView>
  );
}

const NoConversations = () => (
  <div role="status" class="h-[70vh] px-30 flex flex-col items-center justify-center gap-12 text-14 text-tertiary">
    <Icon name="chat" size={56} strokeWidth={1} />
    {isEmployerUser() ? '暂无会话' : '暂无会话，去找心仪的职位沟通吧'}
  </div>
);
