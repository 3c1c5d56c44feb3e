import type { ComponentChildren } from 'preact';
import { pushLocation, useAfterFirstFrame, useResumed, useWatch } from '../../pages/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { isWaiting } from '../../state/index.ts';
import { EmptyOrErrorView, PageStateView } from '../../ui/PageStateView.tsx';
import { EmptyPicture } from '../../ui/placeholderPictures.tsx';
import { resumeDetailProvider } from './resumeDetail.ts';

interface Props {
  /** What else "刷新" loads. */
  onRetry?: () => void;
  children: (resume: ResumeDetail) => ComponentChildren;
}

/** What is drawn from the stored resume, or entered in its place: only once it is there, be it empty. */
export function ResumeView({ onRetry = resumeDetailProvider.holder.load, children }: Props) {
  const { data, status, error } = useWatch(resumeDetailProvider);
  return (
    <PageStateView status={status} error={error} onRetry={onRetry} of={data}>
      {children}
    </PageStateView>
  );
}

/** The same for what needs a resume: those who have none are led to their first. */
export const ResumeStateView = ({ children, ...props }: Props) => (
  <ResumeView {...props}>
    {(resume) =>
      resume.resume ? (
        children(resume)
      ) : (
        <EmptyOrErrorView
          picture={<EmptyPicture />}
          title="还没有在线简历"
          message="创建后就能投递简历、和单位沟通"
          buttonText="去创建简历"
          onButton={() => pushLocation('/register/doc/one')}
        />
      )
    }
  </ResumeView>
);

/** Another phone may have changed the resume since it was loaded: what is saved from an old one would undo that. */
export function useFreshResume(): void {
  const load = () => {
    if (!isWaiting(resumeDetailProvider.read().status)) void resumeDetailProvider.holder.load();
  };
  useAfterFirstFrame(load);
  useResumed(load);
}
