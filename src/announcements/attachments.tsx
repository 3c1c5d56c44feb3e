import type { RefObject } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { Icon } from '../ui/Icon.tsx';
import { fileExtensionFromUrl, supportedFileExtension } from '../ui/media/fileExtensions.ts';
import { previewAttachment } from '../ui/media/previewAttachment.tsx';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { showModalSheet } from '../ui/sheet.tsx';
import type { AnnouncementAttachment } from './records.ts';

type Files = readonly AnnouncementAttachment[];

const RED = '#F44336';
const GREEN = '#1F8E3E';
const colours: Record<string, string> = {
  ...{ pdf: RED, ppt: RED, pptx: RED },
  ...{ xls: GREEN, xlsx: GREEN, csv: GREEN, et: GREEN },
};
const OTHER = '#2E71CB';

const colourOf = ({ url, title }: AnnouncementAttachment) =>
  colours[fileExtensionFromUrl(url) ?? supportedFileExtension(title) ?? ''] ?? OTHER;

const FEW = 2;

function useInSight(element: RefObject<HTMLElement | null>, options?: IntersectionObserverInit): boolean {
  const [isInSight, setInSight] = useState(true);
  useLayoutEffect(() => {
    if (!element.current) return;
    const observer = new IntersectionObserver(([entry]) => setInSight(entry?.isIntersecting === true), options);
    observer.observe(element.current);
    return () => observer.disconnect();
  }, []);
  return isInSight;
}

/** The files of an announcement. As long as a part of the card lies below the screen, a shadow lifts it off the page. */
export function AnnouncementAttachmentsCard({ files }: { files: Files }) {
  const [expanded, setExpanded] = useState(false);
  const card = useRef<HTMLElement>(null);
  // What has gone out above the screen was in sight.
  const isBelow = !useInSight(card, { rootMargin: '100000px 0px 0px', threshold: 1 });
  const isInSight = useInSight(card);
  return (
    <section
      ref={card}
      class={`mx-10 mt-10 px-10 rounded-8 bg-surface ${isBelow ? 'shadow-[0_0_4px_4px_rgb(34_34_34/0.1)]' : ''}`}
    >
      <div class="h-48 flex items-center justify-between border-b border-second">
        <h2 class="text-16 font-semibold">附件</h2>
        {files.length > FEW && (
          <button
            type="button"
            aria-expanded={expanded}
            class="h-48 flex items-center gap-2 text-12 text-tertiary active:opacity-40"
            onClick={() => setExpanded(!expanded)}
          >
            {expanded ? '收起附件' : '更多附件'}
            <Icon name="chevronDown" size={15} class={`transition-transform ${expanded ? 'rotate-180' : ''}`} />
          </button>
        )}
      </div>
      {files.slice(0, expanded ? undefined : FEW).map(({ title }, index) => (
        <p key={index} class="mt-14 text-14 leading-[1.5] break-words">
          {title}
        </p>
      ))}
      <div class="h-48 flex justify-end">
        <button
          type="button"
          class="px-4 text-14 font-semibold text-link active:opacity-40"
          onClick={() => showAttachmentsSheet(files)}
        >
          下载附件
        </button>
      </div>
      {!isInSight && (
        <p class="fixed z-1 left-1/2 -translate-x-1/2 bottom-[calc(env(safe-area-inset-bottom)+10px)]">
          <button
            type="button"
            class="thumb min-w-100 min-h-30 px-14 rounded-full bg-brand text-14 text-on-brand shadow-md active:opacity-80"
            onClick={() => showAttachmentsSheet(files)}
          >
            {files.length}个附件
          </button>
        </p>
      )}
    </section>
  );
}

/** All files, to open one after the other. */
const showAttachmentsSheet = (files: Files): void =>
  void showModalSheet(() => <AnnouncementAttachmentsSheet files={files} />, { label: '公告附件' });

function AnnouncementAttachmentsSheet({ files }: { files: Files }) {
  const [preview] = useOneAtATime(({ url, title }: AnnouncementAttachment) =>
    previewAttachment(url ?? '', title || '公告附件', { folder: 'gonggao', caption: '操作中...' }),
  );
  return (
    <div class="px-15 pt-15 pb-20">
      <h2 class="pb-10 border-b border-second text-16 font-semibold">公告附件（共{files.length}个）</h2>
      {files.map((file, index) => (
        <button
          key={index}
          type="button"
          class="mt-4 w-full min-h-48 py-5 flex items-center gap-10 text-left active:opacity-60"
          onClick={() => preview(file)}
        >
          <Icon name="document" color={colourOf(file)} />
          <span class="flex-1 min-w-0 line-clamp-2 text-14 leading-[1.5] text-link break-all">
            <span class="underline underline-offset-3">{file.title}</span>
            <span class="text-12">&ensp;[点击预览]</span>
          </span>
        </button>
      ))}
    </div>
  );
}
