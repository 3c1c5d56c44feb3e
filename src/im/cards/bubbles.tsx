/*
 * Draws the bubbles for text and pictures. Text goes through EmojiText and gets a tail on the
 * avatar's side. A picture's room is worked out from the size in its content, so the list doesn't
 * jump when it loads, and a tap opens the viewer.
 */
import { pushPage } from '../../pages/index.ts';
import { asStringOrEmpty, type JsonMap } from '../../records/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { PhotoViewerPage } from '../../ui/pages.ts';
import { EmojiText } from '../emoji/EmojiText.tsx';
import { localPictures } from './localPictures.ts';

/** A small triangle that points at the avatar. */
const BubbleTail = ({ isMine }: { isMine: boolean }) => (
  <svg
    aria-hidden="true"
    width="6"
    height="8"
    class={`absolute top-16 ${isMine ? 'left-full fill-brand' : 'right-full fill-surface'}`}
  >
    <path d={isMine ? 'M0 0 6 4 0 8z' : 'M6 0 0 4 6 8z'} />
  </svg>
);

export const TextMessageBubble = ({ text, isMine }: { text: string; isMine: boolean }) => (
  <div
    class={`relative max-w-254 px-12 py-10 rounded-8 text-15 leading-[1.45] whitespace-pre-wrap [overflow-wrap:anywhere] ${
      isMine ? 'bg-brand text-white' : 'bg-surface'
    }`}
  >
    <EmojiText text={text} />
    <BubbleTail isMine={isMine} />
  </div>
);

/**
 * Pixels of the longer side of each picture with a known size, and both sides of the square used
 * otherwise.
 */
const LONGEST = 150;

/** The room that a picture takes, known before it is there. */
export function pictureSize({ w, h }: JsonMap): { width: number; height: number } {
  // Written as a negation so that NaN fails too, not only zero and negative sizes.
  if (typeof w !== 'number' || typeof h !== 'number' || !(w > 0 && h > 0)) return { width: LONGEST, height: LONGEST };
  // 300 by 100 gives a scale of 0.5 and so 150 by 50. Small pictures grow likewise: 30 by 15
  // becomes 150 by 75.
  const scale = LONGEST / Math.max(w, h);
  return { width: w * scale, height: h * scale };
}

const Unseen = () => (
  <div class="size-full grid place-items-center bg-second text-faint">
    <Icon name="album" size={32} />
  </div>
);

export function ImageMessageBubble({ content, id }: { content: JsonMap; id: string }) {
  const address = asStringOrEmpty(content.url ?? content.key);
  // The map is keyed by the address in the message, so a picture without an entry falls back to
  // that address.
  const url = localPictures.get(address) ?? address;
  // data-hero and the viewer's heroTag must carry the same id to belong together. Without an
  // address a tap does nothing.
  return (
    <button
      type="button"
      aria-label="查看图片"
      data-hero={id}
      class="block rounded-8 overflow-hidden"
      onClick={() => url && void pushPage(<PhotoViewerPage image={url} heroTag={id} />)}
    >
      <NetworkImage src={url} class="" style={pictureSize(content)} fallback={<Unseen />} />
    </button>
  );
}
