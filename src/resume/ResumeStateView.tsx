import type { ComponentChildren } from 'preact';
import { resumeDetailProvider } from '../net/index.ts';
import { useWatch } from '../pages/index.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { PageStatus } from '../state/index.ts';
import { PageStateView } from '../ui/PageStateView.tsx';

/** What is drawn from the stored resume. Once it is there it stays in sight, also when a later load fails. */
export function ResumeStateView({ children }: { children: (resume: ResumeDetail | null) => ComponentChildren }) {
  const { data, status, error } = useWatch(resumeDetailProvider);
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
