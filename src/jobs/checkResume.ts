import { type ApiError, ResumeNotFoundError } from '../net/index.ts';
import { PageStatus } from '../state/index.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

export const hasResume = (): boolean => Boolean(resumeDetailProvider.read().data?.resume);

/** Recruiters talk with candidates who have a resume. Answers with the error when that can't be found out. */
export async function checkResume(): Promise<'ready' | 'missing' | ApiError | null> {
  if (!hasResume()) await resumeDetailProvider.holder.load();
  if (hasResume()) return 'ready';
  const { status, error } = resumeDetailProvider.read();
  return status === PageStatus.errorState && !(error instanceof ResumeNotFoundError) ? error : 'missing';
}
