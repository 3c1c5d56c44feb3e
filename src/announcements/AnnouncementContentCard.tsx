/*
 * Decrypts the content of an announcement and shows it as HTML, or a short substitute when there
 * is none or it cannot be read.
 */
import { useMemo } from 'preact/hooks';
import { HtmlText } from '../ui/HtmlText.tsx';
import { decryptContent } from './decryptContent.ts';

const NOTHING = '<p>暂无内容</p>';

function htmlOf(content: string | null | undefined): string {
  if (!content) return NOTHING;
  try {
    return decryptContent(content);
  } catch (failure) {
    console.log(`[announcement] not readable: ${failure}`);
    return '<p>公告内容暂时无法显示，请稍后再试</p>';
  }
}

/** The text of an announcement. */
export function AnnouncementContentCard({ content }: { content: string | null | undefined }) {
  // Decrypts again only when `content` changes, not at each render.
  const html = useMemo(() => htmlOf(content), [content]);
  return (
    <div class="mx-10 mt-10 px-10 py-16 rounded-8 bg-surface">
      <HtmlText html={html} />
    </div>
  );
}
