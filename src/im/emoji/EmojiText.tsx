import { EmojiPicture } from './EmojiPicture.tsx';
import { emojiCodeByName } from './emojiTable.ts';

/** The text in pieces; every second one is a word in brackets that may stand for an emoji. */
export const splitEmojiSegments = (text: string): string[] => text.split(/(\[[^[\]]{1,16}\])/);

/** A text with its emoji as pictures. */
export const EmojiText = ({ text, size = 22 }: { text: string; size?: number }) => (
  <>
    {splitEmojiSegments(text).map((piece, i) => {
      const code = i % 2 === 1 && emojiCodeByName(piece);
      return code ? (
        <EmojiPicture key={i} code={code} size={size} label={piece.slice(1, -1)} class="mx-2 align-[-0.3em]" />
      ) : (
        piece
      );
    })}
  </>
);
