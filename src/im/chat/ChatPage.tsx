import { useMemo, useRef, useState } from 'preact/hooks';
import { isEmployerUser } from '../../net/index.ts';
import {
  pushPage,
  useAfterFirstFrame,
  useBackGuard,
  useHolder,
  useResumed,
  useRoute,
  useSetUp,
  useShownAgain,
  useWatch,
} from '../../pages/index.ts';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { useOneAtATime } from '../../ui/oneAtATime.ts';
import { Page } from '../../ui/Page.tsx';
import { TitleAction } from '../../ui/TitleAction.tsx';
import { showCenterToast } from '../../ui/toast.tsx';
import type { ImMessage } from '../records.ts';
import { ChatSettingsPage } from '../settings/ChatSettingsPage.tsx';
import { ChatInputBar, type Panel } from './ChatInputBar.tsx';
import { ChatMessageList } from './ChatMessageList.tsx';
import { chatSessionProvider } from './ChatSessionHolder.ts';
import { chatActions, quickActions } from './chatActions.tsx';
import { MessageMenu, menuItems, type PressedMessage } from './MessageMenu.tsx';

interface Props {
  peerUid: string;
  /** The chat begins with a greeting about this job. */
  jobId?: number;
  fromJobDetail?: boolean;
}

/** The talk with one person, for both roles. */
export function ChatPage({ peerUid, jobId = 0, fromJobDetail = false }: Props) {
  const provider = chatSessionProvider(peerUid);
  const session = useHolder(provider);
  const { peerName, jobCard, blocked } = useWatch(provider, (state) => ({
    peerName: state.peerName,
    jobCard: state.jobCard,
    blocked: state.blocked,
  }));
  const route = useRoute();
  const isEmployer = isEmployerUser();
  const actions = useMemo(
    () => chatActions({ session, close: route.close, openedFromJob: fromJobDetail ? jobId : 0 }),
    [session],
  );
  const [panel, setPanel] = useState<Panel>('none');
  const [pressed, setPressed] = useState<PressedMessage | null>(null);
  const closeMenu = () => setPressed(null);

  useSetUp(() => session.showOn(() => route.isInSight() && !document.hidden));
  useAfterFirstFrame(() => {
    void session.refreshIfActive();
    if (jobId > 0) void actions.startGreeting(jobId, showCenterToast);
  });
  // The keys of the phone close what is open in the chat first; the arrow in the title bar leaves at once.
  useBackGuard(() => {
    if (!pressed && panel === 'none') return true;
    if (pressed) closeMenu();
    else setPanel('none');
    return false;
  });
  useResumed(() => route.isInSight() && void session.refreshIfActive());
  useShownAgain(() => void session.refreshIfActive());

  const [runQuickAction] = useOneAtATime(actions.runQuickAction);
  const openMenu = useRef((message: ImMessage, row: DOMRect, at: { x: number; y: number }) => {
    const isMine = message.from_uid === session.state.myUid;
    if (menuItems({ message, isMine }, actions.menu).length > 0) setPressed({ message, isMine, row, at });
  });

  const rest = () => {
    closeMenu();
    setPanel('none');
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  };
  const openChatSettings = async () => {
    if (await pushPage<boolean>(<ChatSettingsPage peerUid={peerUid} />)) route.close();
  };
  return (
    <Page
      background="subtle"
      bar={
        <CommonTitleBar
          withStatusBarPadding
          onBack={() => route.close()}
          titleView={<h1 class="line-clamp-2 text-17 font-semibold leading-[1.25]">{peerName || '沟通'}</h1>}
          trailing={<TitleAction icon="more" label="聊天设置" onClick={openChatSettings} />}
        />
      }
      bottom={
        <div onClick={closeMenu}>
          <ChatInputBar
            peerUid={peerUid}
            panel={panel}
            onPanel={setPanel}
            onSend={actions.sendText}
            actions={quickActions(isEmployer)}
            onAction={runQuickAction}
          />
        </div>
      }
    >
      <div class="h-full flex flex-col" onClick={rest}>
        {blocked && (
          <button type="button" class="shrink-0 min-h-44 px-12 py-6 bg-urgent/8 text-13" onClick={actions.unblock}>
            你已屏蔽对方，TA无法向你发送消息&ensp;<span class="text-link">取消设置</span>
          </button>
        )}
        {jobCard?.job_title && (
          <button
            type="button"
            class="shrink-0 min-h-44 px-16 py-6 bg-surface border-b-[0.5px] border-second text-left text-13 leading-[1.3]"
            onClick={() => (isEmployer ? actions.changeChatJob() : actions.openJobDetail(jobCard.job_id ?? 0))}
          >
            <span class="line-clamp-2">
              <span class="text-tertiary">当前沟通职位:</span>
              <span class="text-link">{jobCard.job_title}</span>
            </span>
          </button>
        )}
        <div class="flex-1 min-h-0">
          <ChatMessageList
            session={session}
            onAction={actions.handleCardAction}
            onLongPress={openMenu.current}
            onResend={actions.resend}
            onScroll={closeMenu}
          />
        </div>
      </div>
      {pressed && <MessageMenu pressed={pressed} items={menuItems(pressed, actions.menu)} onClose={closeMenu} />}
    </Page>
  );
}
