import { type ApiError, ResumeNotFoundError, resumeDetailProvider } from '../net/index.ts';
import { PageStatus } from '../state/index.ts';

/** Recruiters talk with candidates who have a resume. Answers with the error when that can't be found out. */
export async function checkResume(): Promise<'ready' | 'missing' | ApiError | null> {
  const hasResume = () => Boolean(resumeDetailProvider.read().data?.resume);
  if (!hasResume()) await resumeDetailProvider.holder.load();
  if (hasResume()) return 'ready';
  const { status, error } = resumeDetailProvider.read();
  return status === PageStatus.errorState && !(error instanceof ResumeNotFoundError) ? error : 'missing';
}
