import type { ComponentChildren } from 'preact';

import { pushLocation, useAfterFirstFrame, useResumed } from '../pages/index.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { isWaiting } from '../state/index.ts';
import { ResumeView } from '../subjects/resume/ResumeView.tsx';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { EmptyOrErrorView } from '../ui/PageStateView.tsx';
import { EmptyPicture } from '../ui/placeholderPictures.tsx';

/** Another phone may have changed the resume since it was loaded: what is saved from an old one would undo that. */
export function useFreshResume(): void {
  const load = () => {
    if (!isWaiting(resumeDetailProvider.read().status)) void resumeDetailProvider.holder.load();
  };
  useAfterFirstFrame(load);
  useResumed(load);
}

/** What is drawn from the stored resume; those who have none are led to their first. */
export const ResumeStateView = ({ children }: { children: (resume: ResumeDetail) => ComponentChildren }) => (
  <ResumeView>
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
