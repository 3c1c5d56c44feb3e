import { ResumeNotFoundError } from '../net/index.ts';
import { PageStatus } from '../state/index.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

export const hasResume = (): boolean => Boolean(resumeDetailProvider.read().data?.resume);

/** Recruiters talk with candidates who have a resume. Throws when that can't be found out. */
export async function findResume(): Promise<'resume' | 'none'> {
  if (!hasResume()) await resumeDetailProvider.holder.load();
  if (hasResume()) return 'resume';
  const { status, error } = resumeDetailProvider.read();
  if (status === PageStatus.errorState && !(error instanceof ResumeNotFoundError)) throw error;
  return 'none';
}
