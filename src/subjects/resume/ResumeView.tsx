import type { ComponentChildren } from 'preact';
import { useWatch } from '../../pages/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { resumeDetailProvider } from './resumeDetail.ts';

interface Props {
  /** What else "刷新" loads. */
  onRetry?: () => void;
  children: (resume: ResumeDetail) => ComponentChildren;
}

/** What is drawn from the stored resume, or entered in its place: only once it is there. */
export function ResumeView({ onRetry = resumeDetailProvider.holder.load, children }: Props) {
  const { data, status, error } = useWatch(resumeDetailProvider);
  return (
    <PageStateView status={status} error={error} onRetry={onRetry}>
      {data && children(data)}
    </PageStateView>
  );
}
