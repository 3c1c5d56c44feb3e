import type { ComponentProps } from 'preact';
import { memo } from 'preact/compat';
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { deepEqual } from '../../records/index.ts';
import { ChatMessageRow } from '../cards/ChatMessageRow.tsx';
import { formatChatTime, timeTextToMillis } from '../chatTime.ts';
import type { ImMessage } from '../records.ts';

/** So many messages are drawn at once. */
const BLOCK = 8;
/** So many blocks have one parent: a change among them leaves all others alone. */
const SECTION = 16;
const PAUSE = 300_000;

/** A time stands over the oldest message, and wherever the talk had paused. */
export function timeLabel(message: ImMessage, before: ImMessage | undefined): string {
  const time = timeTextToMillis(message.created_at);
  if (time === 0) return '';
  const last = before ? timeTextToMillis(before.created_at) : 0;
  return last === 0 || time - last > PAUSE ? formatChatTime(time, true, true) : '';
}

interface Group<T> {
  place: number;
  items: readonly T[];
  /** The last one of the group above. */
  before: T | undefined;
}

/** By place, so that a group stays the same one when others come before or after it. */
function inGroups<T>(items: readonly T[], placeOf: (item: T) => number): Group<T>[] {
  const groups: (Group<T> & { items: T[] })[] = [];
  for (const [i, item] of items.entries()) {
    const place = placeOf(item);
    if (groups.at(-1)?.place !== place) groups.push({ place, items: [], before: items[i - 1] });
    groups.at(-1)?.items.push(item);
  }
  return groups;
}

type Block = Group<ImMessage>;

/** Older blocks are drawn one by one, each in a frame of its own: together they would make the finger wait. */
export function useBlocks(messages: readonly ImMessage[]) {
  const blocks = useMemo(() => inGroups(messages, ({ seq }) => Math.floor(seq / BLOCK)), [messages]);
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

interface Shared
  extends Pick<
    ComponentProps<typeof ChatMessageRow>,
    'myAvatar' | 'peerAvatar' | 'chatJob' | 'onAction' | 'onLongPress'
  > {
  myUid: string;
  /** Up to which message the peer has read. */
  readSeq: number;
  /** Their times name it. */
  day: string;
}

/** Once all of a block is read, what is read of later ones changes nothing in it. */
const readIn = (block: Block | undefined, readSeq: number) => Math.min(readSeq, block?.items.at(-1)?.seq ?? 0);

/** However long the talk is: where nothing has changed nothing is drawn anew, and the engine skips what is out of sight. */
export const MessageBlocks = ({ blocks, readSeq, ...shared }: Shared & { blocks: readonly Block[] }) => (
  <>
    {inGroups(blocks, ({ place }) => Math.floor(place / SECTION)).map(({ place, items }) => (
      <MessageSection key={place} blocks={items} readSeq={readIn(items.at(-1), readSeq)} {...shared} />
    ))}
  </>
);

const MessageSection = memo(
  ({ blocks, readSeq, ...shared }: Shared & { blocks: readonly Block[] }) => (
    <div class="[contain:content]">
      {blocks.map((block) => (
        <MessageBlock key={block.place} block={block} readSeq={readIn(block, readSeq)} {...shared} />
      ))}
    </div>
  ),
  deepEqual,
);

const MessageBlock = memo(
  ({ block: { items, before }, myUid, readSeq, day: _, ...shared }: Shared & { block: Block }) => {
    const box = useRef<HTMLOListElement>(null);
    // Only a block whose height is known can be left out without moving what is read.
    useLayoutEffect(() => {
      const { height } = box.current!.getBoundingClientRect();
      box.current!.style.setProperty('contain-intrinsic-size', `auto ${height}px`);
      box.current!.style.setProperty('content-visibility', 'auto');
    }, []);
    return (
      <ol ref={box}>
        {items.map((message, i) => (
          <ChatMessageRow
            key={message.msg_id}
            message={message}
            isMine={myUid !== '' && message.from_uid === myUid}
            time={timeLabel(message, items[i - 1] ?? before)}
            isRead={message.seq >= 1 && readSeq >= message.seq}
            {...shared}
          />
        ))}
      </ol>
    );
  },
  deepEqual,
);
