import type { Ref } from 'preact';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { Page } from '../../ui/Page.tsx';
import { type FollowLink, Markdown } from './Markdown.tsx';
import './markdown.css';

interface Props {
  title: string;
  text: string;
  /** More room between the lines, for documents without tables and lists. */
  airy?: boolean;
  /** The document begins with a list of its sections. */
  contents?: boolean;
  onLink?: FollowLink;
  onTitle?: () => void;
  scroller?: Ref<HTMLDivElement>;
}

/** A legal document of the app on a page of its own. */
export function DocumentPage({ title, text, airy, contents, onLink, onTitle, scroller }: Props) {
  const titleView = onTitle && (
    <h1 class="truncate text-18 font-semibold leading-[56px]" onClick={onTitle}>
      {title}
    </h1>
  );
  return (
    <Page bar={<CommonTitleBar title={title} titleView={titleView} showDivider={false} withStatusBarPadding />}>
      <div
        ref={scroller}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, with the arrow keys too
        tabIndex={0}
        class="h-full overflow-y-auto overscroll-y-contain focus-visible:-outline-offset-2"
      >
        <Markdown
          text={text}
          class={`${airy ? 'leading-[2]!' : ''} ${contents ? 'with-contents' : ''}`}
          onLink={onLink}
        />
      </div>
    </Page>
  );
}
