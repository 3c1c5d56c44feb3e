/*
 * Shows a candidate's resume with a title bar that fades in and, for an authorised company, the
 * bar of next steps. The controller from `resumeViewProvider` owns the data; the page watches it
 * and passes it down to the sections and `NextSteps`. What the actions need, the controller, the
 * job and whether the page is still open, travels together as `context`. The page loads again
 * whenever it is shown again.
 */
import { useMemo, useRef } from 'preact/hooks';
import { pushPage, useHolder, useRoute, useShownAgain, useWatch } from '../../pages/index.ts';
import { FeedbackPage } from '../../settings/pages.ts';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { previewAttachment } from '../../ui/media/previewAttachment.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { useOneAtATime } from '../../ui/oneAtATime.ts';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { RefreshScrollView } from '../../ui/RefreshScrollView.tsx';
import { TitleAction } from '../../ui/TitleAction.tsx';
import { NextSteps } from './NextSteps.tsx';
import { resumeViewProvider } from './ResumeViewController.ts';
import { toggleCollect } from './resumeActions.tsx';
import { ResumeSections } from './resumeSections.tsx';

interface Props {
  /**
   * Part of the provider's key together with `castingId`; the job below isn't, as it only matters
   * for the actions.
   */
  resumeId: number;
  /** The company's job for which the resume is looked at. */
  jobId?: number;
  jobTitle?: string;
  /** The application that it came with. */
  castingId?: number;
}

/** How far the page has scrolled when the bar has taken over the name. */
const NAME_IS_GONE = 100;

/** A candidate's resume, and what the company can do with it. */
export function ResumeViewPage({ resumeId, jobId = 0, jobTitle = '', castingId = 0 }: Props) {
  const { isOpen } = useRoute();
  // Chosen once, from the first props. Without the memo each render would ask for a provider with
  // a new key object; with it, other ids need a newly opened page.
  const provider = useMemo(() => resumeViewProvider({ resumeId, castingId }), []);
  const controller = useHolder(provider);
  const { data, chatJob, status, error } = useWatch(provider);
  // Meanwhile the candidate may have applied, and what would have cost something is free.
  useShownAgain(() => void controller.load());
  const context = { controller, jobId, jobTitle, isOpen };
  // Collecting and its reverse go through one guarded function, so that a quick second tap doesn't
  // start a second change while the first is under way.
  const [toggle] = useOneAtATime(() => toggleCollect(context));
  const title = useRef<HTMLDivElement>(null);

  const resume = data?.resume;
  // Writes the style straight to the element, so scrolling doesn't render the page. The value is
  // held between 0 and 1: an offset of 50 gives 0.5, 250 gives 1, and a pull below the top gives
  // 0.
  const fade = (offset: number) =>
    title.current?.style.setProperty('opacity', `${Math.min(Math.max(offset / NAME_IS_GONE, 0), 1)}`);
  // The path belongs to the application and the file name to the resume, so a resume opened
  // without its application has no path to preview.
  const openAttachment = () =>
    previewAttachment(data?.casting?.attachment?.file_path ?? '', resume?.download_file_name ?? '', {
      folder: 'doc',
      caption: '操作中...',
    });

  const bar = (
    <CommonTitleBar
      titleView={
        <div ref={title} class="flex items-center justify-center gap-8 opacity-0">
          <Avatar src={resume?.avatar} name={resume?.real_name} size={28} />
          <h1 class="min-w-0 line-clamp-2 text-16 font-semibold leading-[1.3] text-left">{resume?.real_name}</h1>
        </div>
      }
      trailing={
        data && (
          <>
            <TitleAction icon="star" label="收藏" pressed={data.isFavourite} onClick={toggle} />
            <TitleAction icon="help" label="意见反馈" onClick={() => pushPage(<FeedbackPage />)} />
          </>
        )
      }
      showDivider={false}
      withStatusBarPadding
    />
  );
  // The bottom bar waits for data with `company_auth` set. `chatJob` is undefined while unknown
  // and null when there is none, and both count as not chatted.
  return (
    <Page
      bar={bar}
      background="subtle"
      bottom={data?.company_auth && <NextSteps context={context} data={data} chatted={Boolean(chatJob)} />}
    >
      <PageStateView status={status} error={error} onRetry={controller.load} of={data} empty="简历不存在">
        {(view) => (
          <RefreshScrollView onScroll={fade}>
            <ResumeSections data={view} onOpenAttachment={() => void openAttachment()} />
          </RefreshScrollView>
        )}
      </PageStateView>
    </Page>
  );
}
