import { placeOnSheet, SHEET_COLUMNS, SHEET_ROWS } from './emojiTable.ts';
import sheet from './sheet.webp';

const share = (place: number, places: number) => `${(place / (places - 1)) * 100}%`;

interface Props {
  code: string;
  size: number;
  /** Only where it stands alone for its word. */
  label?: string;
  class?: string;
}

export function EmojiPicture({ code, size, label, class: classes = '' }: Props) {
  const place = placeOnSheet(code);
  return (
    <span
      {...(label && { role: 'img', 'aria-label': label })}
      class={`inline-block shrink-0 bg-no-repeat ${classes}`}
      style={{
        width: size,
        height: size,
        backgroundImage: `url(${sheet})`,
        backgroundSize: `${SHEET_COLUMNS * 100}% ${SHEET_ROWS * 100}%`,
        backgroundPosition: `${share(place % SHEET_COLUMNS, SHEET_COLUMNS)} ${share(Math.floor(place / SHEET_COLUMNS), SHEET_ROWS)}`,
      }}
    />
  );
}
