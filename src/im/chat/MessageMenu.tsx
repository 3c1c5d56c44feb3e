import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { timeTextToMillis } from '../chatTime.ts';
import { type ImMessage, MessageKind } from '../records.ts';

/** A little less than the service allows, so that the menu never offers what is about to be refused. */
const RECALL_WITHIN = 115_000;
const TITLE_BAR = 50;
const ROW_TO_BUBBLE = 52;
const GAP = 10;

export interface PressedMessage {
  message: ImMessage;
  isMine: boolean;
  /** Where the message stands on the screen, and where the finger lies. */
  row: DOMRect;
  at: { x: number; y: number };
}

interface MenuItem {
  label: string;
  run(): unknown;
}

interface Actions {
  copy(text: string): unknown;
  addCommonPhrase(text: string): unknown;
  recall(msgId: string): unknown;
}

/** What can be done with a message; an empty list opens no menu. */
export function menuItems(
  { message, isMine }: Pick<PressedMessage, 'message' | 'isMine'>,
  actions: Actions,
): MenuItem[] {
  const { kind, content, msg_id, created_at } = message;
  const items: MenuItem[] = [];
  const text = typeof content.text === 'string' ? content.text : '';
  if (kind === MessageKind.text && text !== '') {
    items.push({ label: '复制', run: () => actions.copy(text) });
    items.push({ label: '添加常用语', run: () => actions.addCommonPhrase(text) });
  }
  const sentAt = timeTextToMillis(created_at);
  if (isMine && msg_id !== '' && sentAt > 0 && Date.now() - sentAt < RECALL_WITHIN) {
    items.push({ label: '撤回', run: () => actions.recall(msg_id) });
  }
  return items;
}

interface Props {
  pressed: PressedMessage;
  items: readonly MenuItem[];
  onClose(): void;
}

/** Stands beside the message that it belongs to, and always in sight, however long that message is. */
export function MessageMenu({ pressed: { row, at, isMine }, items, onClose }: Props) {
  const menu = useRef<HTMLDivElement>(null);
  const [place, setPlace] = useState({ top: 0, arrow: 0 });
  useLayoutEffect(() => {
    const frame = menu.current?.offsetParent?.getBoundingClientRect();
    const height = menu.current?.offsetHeight ?? 0;
    if (!frame) return;
    const isAbove = at.y - frame.top > TITLE_BAR + 42;
    const wanted = (isAbove ? row.top - GAP - height : row.bottom + GAP) - frame.top;
    const lowest = frame.height - height - GAP;
    setPlace({ top: Math.min(Math.max(wanted, TITLE_BAR + GAP), lowest), arrow: isAbove ? 1 : -1 });
  }, []);
  const { top, arrow } = place;
  return (
    <div
      ref={menu}
      role="menu"
      class="overlay absolute z-10 flex rounded-6 bg-[#333333] text-12 text-white shadow-lg"
      style={{ top, [isMine ? 'right' : 'left']: ROW_TO_BUBBLE + 12, visibility: arrow ? undefined : 'hidden' }}
    >
      {items.map(({ label, run }, i) => (
        <button
          key={label}
          type="button"
          role="menuitem"
          class={`h-35 px-12 active:opacity-40 ${i > 0 ? 'border-l border-white/20' : ''}`}
          onClick={() => {
            onClose();
            void run();
          }}
        >
          {label}
        </button>
      ))}
      <svg
        aria-hidden="true"
        width="14"
        height="6"
        class={`absolute fill-[#333333] ${isMine ? 'right-14' : 'left-14'} ${arrow > 0 ? 'top-full' : 'bottom-full rotate-180'}`}
      >
        <path d="M0 0h14L7 6z" />
      </svg>
    </div>
  );
}
