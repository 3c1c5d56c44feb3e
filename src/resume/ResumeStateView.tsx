import type { ComponentChildren } from 'preact';
import { ResumeNotFoundError } from '../net/index.ts';
import { pushLocation, useAfterFirstFrame, useResumed, useWatch } from '../pages/index.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { isWaiting, PageStatus } from '../state/index.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { EmptyOrErrorView, PageStateView } from '../ui/PageStateView.tsx';
import { EmptyPicture } from '../ui/placeholderPictures.tsx';

/** Another phone may have changed the resume since it was loaded: what is saved from an old one would undo that. */
export function useFreshResume(): void {
  const load = () => {
    if (!isWaiting(resumeDetailProvider.read().status)) void resumeDetailProvider.holder.load();
  };
  useAfterFirstFrame(load);
  useResumed(load);
}

/** What is drawn from the stored resume. Once it is there it stays in sight, also when a later load fails. */
export function ResumeStateView({ children }: { children: (resume: ResumeDetail | null) => ComponentChildren }) {
  const { data, status, error } = useWatch(resumeDetailProvider);
  if (!data && error instanceof ResumeNotFoundError && status === PageStatus.errorState) {
    return (
      <EmptyOrErrorView
        picture={<EmptyPicture />}
        title="还没有在线简历"
        message="创建后就能投递简历、和单位沟通"
        buttonText="去创建简历"
        onButton={() => pushLocation('/register/doc/one')}
      />
    );
  }
  return (
    <PageStateView
      status={data ? PageStatus.dataFetchState : status}
      error={error}
      onRetry={() => resumeDetailProvider.holder.load()}
    >
      {children(data)}
    </PageStateView>
  );
}
