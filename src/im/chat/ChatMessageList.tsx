import type { ComponentProps } from 'preact';
import { memo } from 'preact/compat';
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { useWatch } from '../../pages/index.ts';
import { deepEqual } from '../../records/index.ts';
import { PageStatus } from '../../state/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { LoadingView } from '../../ui/LoadingView.tsx';
import { ActivitySpinner } from '../../ui/Spinner.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { Bubble, ChatMessageRow, DeliveryLabel } from '../cards/ChatMessageRow.tsx';
import type { CardAction } from '../cards/cardParts.tsx';
import { Speaker } from '../cards/Speaker.tsx';
import { formatChatTime, timeTextToMillis } from '../chatTime.ts';
import { ImMessage } from '../records.ts';
import type { ChatSessionHolder } from './ChatSessionHolder.ts';
import { chatSessionProvider } from './ChatSessionHolder.ts';
import type { ChatSessionState, OutgoingMessage } from './ChatSessionState.ts';

/** The next older page is on its way before the oldest message is seen. */
const AHEAD = 800;
const PAUSE = 300_000;
const BLOCK = 8;

/** A time stands over the oldest message, and wherever the talk had paused. */
export function timeLabel(message: ImMessage, before: ImMessage | undefined): string {
  const time = timeTextToMillis(message.created_at);
  if (time === 0) return '';
  const last = before ? timeTextToMillis(before.created_at) : 0;
  return last === 0 || time - last > PAUSE ? formatChatTime(time, true, true) : '';
}

interface Props {
  session: ChatSessionHolder;
  onAction: CardAction;
  onLongPress(message: ImMessage, row: DOMRect, at: { x: number; y: number }): void;
  onResend(message: OutgoingMessage): void;
  onScroll(): void;
}

/**
 * The engine itself holds the newest message in its place: the list scrolls from its lower end, so neither older
 * messages above nor the keyboard below move what is read.
 */
export function ChatMessageList({ session, onAction, onLongPress, onResend, onScroll }: Props) {
  const state = useWatch(chatSessionProvider(session.peerUid));
  const { messages, outgoing, myUid, myAvatar, peerAvatar, peerReadSeq, jobCard } = state;
  const scroller = useRef<HTMLDivElement>(null);
  const { blocks, isDrawn } = useBlocks(messages);
  const { loadOlder, failed } = useOlderMessages(session, isDrawn, scroller);

  // What I say is in sight, wherever I was reading.
  useLayoutEffect(() => scroller.current?.scrollTo({ top: 0 }), [outgoing.length > 0 && outgoing.at(-1)?.id]);

  if (messages.length === 0 && outgoing.length === 0) return <NothingSaid state={state} onRetry={session.open} />;
  return (
    <div
      ref={scroller}
      class="h-full px-12 py-8 flex flex-col-reverse overflow-y-auto overscroll-y-contain"
      onScroll={() => {
        onScroll();
        loadOlder();
      }}
    >
      <div class="mb-auto">
        <OlderMessages state={state} failed={failed} onRetry={() => loadOlder(true)} />
        <div role="log">
          {blocks.map(({ place, block, before }) => (
            <MessageBlock
              key={place}
              messages={block}
              before={before}
              // Once all of a block is read, what is read of later ones changes nothing in it.
              readSeq={Math.min(peerReadSeq, block.at(-1)?.seq ?? 0)}
              {...{ myUid, myAvatar, peerAvatar, chatJob: jobCard, onAction, onLongPress }}
            />
          ))}
          <ol>
            {outgoing.map((message) => (
              <OutgoingRow key={message.id} message={message} avatar={myAvatar} onResend={onResend} />
            ))}
          </ol>
        </div>
      </div>
    </div>
  );
}

/** By the messages' numbers, so that a block stays the same one when others come before or after it. */
function inBlocks(messages: readonly ImMessage[]) {
  const blocks: { place: number; block: ImMessage[]; before?: ImMessage }[] = [];
  for (const [i, message] of messages.entries()) {
    const place = Math.floor(message.seq / BLOCK);
    if (blocks.at(-1)?.place !== place) blocks.push({ place, block: [], before: messages[i - 1] });
    blocks.at(-1)?.block.push(message);
  }
  return blocks;
}

/** Older blocks are drawn one by one, each in a frame of its own: together they would make the finger wait. */
function useBlocks(messages: readonly ImMessage[]) {
  const blocks = inBlocks(messages);
  const oldest = blocks[0]?.place ?? 0;
  const newest = blocks.at(-1)?.place ?? 0;
  const [reached, setReached] = useState(oldest);
  // What opens is there at once.
  const from = reached < oldest || reached > newest ? oldest : reached;
  useEffect(() => {
    if (from === oldest) return setReached(oldest);
    const frame = requestAnimationFrame(() => setReached(from - 1));
    return () => cancelAnimationFrame(frame);
  }, [from, oldest]);
  return { blocks: blocks.filter(({ place }) => place >= from), isDrawn: from === oldest };
}

type Shared = Pick<
  ComponentProps<typeof ChatMessageRow>,
  'myAvatar' | 'peerAvatar' | 'chatJob' | 'onAction' | 'onLongPress'
>;

interface BlockProps extends Shared {
  messages: readonly ImMessage[];
  /** The message above the first one. */
  before: ImMessage | undefined;
  myUid: string;
  readSeq: number;
}

/**
 * However long the talk is: a block in which nothing has changed isn't drawn anew, and the engine leaves out those that
 * are not in sight.
 */
const MessageBlock = memo(({ messages, before, myUid, readSeq, ...shared }: BlockProps) => {
  const box = useRef<HTMLOListElement>(null);
  // Only a block whose height is known can be left out without moving what is read.
  useLayoutEffect(() => {
    const { height } = box.current!.getBoundingClientRect();
    box.current!.style.setProperty('contain-intrinsic-size', `auto ${height}px`);
    box.current!.style.setProperty('content-visibility', 'auto');
  }, []);
  return (
    <ol ref={box}>
      {messages.map((message, i) => (
        <ChatMessageRow
          key={message.msg_id}
          message={message}
          isMine={myUid !== '' && message.from_uid === myUid}
          time={timeLabel(message, messages[i - 1] ?? before)}
          isRead={message.seq >= 1 && readSeq >= message.seq}
          {...shared}
        />
      ))}
    </ol>
  );
}, deepEqual);

function useOlderMessages(session: ChatSessionHolder, isDrawn: boolean, scroller: { current: HTMLElement | null }) {
  const [failed, setFailed] = useState(false);
  const loadOlder = async (again = false) => {
    const frame = scroller.current;
    if (!frame || !isDrawn || (failed && !again)) return;
    if (frame.scrollHeight + frame.scrollTop - frame.clientHeight > AHEAD) return;
    setFailed(
      await session.history.loadOlderMessages().then(
        () => false,
        () => true,
      ),
    );
  };
  // A page may be shorter than the screen: then there is nothing to scroll.
  useEffect(() => void loadOlder(), [isDrawn, session.state.messages.length]);
  return { loadOlder, failed };
}

interface OlderProps {
  state: ChatSessionState;
  failed: boolean;
  onRetry(): void;
}

/** Keeps its height, whatever it says. */
function OlderMessages({ state, failed, onRetry }: OlderProps) {
  const { hasMore, loadingOlder, oldestSeq, messages } = state;
  const isAll = !hasMore || (oldestSeq !== null && oldestSeq <= 1);
  if (isAll && messages.length < 15) return null;
  return (
    <div role="status" class="h-40 flex items-center justify-center gap-8 text-12 text-tertiary">
      {loadingOlder && <ActivitySpinner size={16} />}
      {loadingOlder && '加载中...'}
      {!loadingOlder && isAll && '没有更多消息了'}
      {!loadingOlder && !isAll && failed && (
        <button type="button" class="h-full px-20" onClick={onRetry}>
          加载失败！点击重试！
        </button>
      )}
    </div>
  );
}

function NothingSaid({ state: { pageStatus, busy }, onRetry }: { state: ChatSessionState; onRetry(): unknown }) {
  if (pageStatus === PageStatus.errorState) {
    return (
      <div class="pt-40 flex flex-col items-center gap-16 text-13 text-tertiary">
        聊天记录加载失败
        <ThemedButton label="重新加载" class="px-24" onClick={onRetry} />
      </div>
    );
  }
  if (busy || pageStatus !== PageStatus.dataFetchState) return <LoadingView />;
  return <p class="pt-40 text-center text-13 text-tertiary">暂无聊天记录，打个招呼吧</p>;
}

interface OutgoingProps {
  message: OutgoingMessage;
  avatar: string;
  onResend(message: OutgoingMessage): void;
}

/** Shown before the service knows of it: where it is, and a way to try again. */
function OutgoingRow({ message, avatar, onResend }: OutgoingProps) {
  const { id: msg_id, kind, content, failed } = message;
  return (
    <li class="pb-16">
      <Speaker isMine avatar={avatar}>
        <Bubble message={new ImMessage({ msg_id, kind, content })} isMine />
        {failed ? (
          <button
            type="button"
            aria-label="发送失败，点击重发"
            class="self-center size-44 -mx-10 grid place-items-center text-urgent"
            onClick={() => onResend(message)}
          >
            <Icon name="warning" size={22} />
          </button>
        ) : (
          <span class="self-center text-tertiary loading-view">
            <ActivitySpinner size={16} />
          </span>
        )}
      </Speaker>
      <DeliveryLabel>{failed && <span class="text-urgent">发送失败，点击重发</span>}</DeliveryLabel>
    </li>
  );
}
