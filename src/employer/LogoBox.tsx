/*
 * Draws a button that shows the newly chosen logo, else the stored one, else an invitation to add
 * one. It keeps no choice itself: the tap goes to the parent, which passes the new bytes back in.
 */
import { Icon } from '../ui/Icon.tsx';
import type { Bytes } from '../ui/media/pictures.ts';
import { useBytesUrl } from '../ui/media/useBytesUrl.ts';
import { NetworkImage } from '../ui/NetworkImage.tsx';

interface Props {
  /** What was just chosen. */
  logo: Bytes | null;
  /** What is stored already. */
  stored?: string | null;
  /**
   * Must give the box its size, as the picture fills whatever there is.
   */
  class: string;
  onClick: () => unknown;
}

/** Shows a company's logo; a tap chooses another. */
export function LogoBox({ logo, stored, class: size, onClick }: Props) {
  // While there is no URL for the bytes, the stored picture is shown.
  const url = useBytesUrl(logo);
  // An empty stored address counts as no logo.
  const isThere = Boolean(logo ?? stored);
  return (
    <button
      type="button"
      aria-label={isThere ? '更换Logo' : '添加Logo'}
      class={`relative rounded-8 overflow-hidden bg-subtle text-12 text-tertiary active:opacity-60 ${size}`}
      onClick={() => void onClick()}
    >
      {url ? <img src={url} alt="" class="size-full object-cover" /> : stored && <NetworkImage src={stored} />}
      {isThere ? (
        <span class="absolute inset-x-0 bottom-0 py-8 bg-black/40 text-13 text-white">点击重新上传</span>
      ) : (
        <span class="flex flex-col items-center gap-4">
          <Icon name="add" />
          添加Logo
        </span>
      )}
    </button>
  );
}
