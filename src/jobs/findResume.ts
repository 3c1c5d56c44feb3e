import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

export const hasResume = (): boolean => Boolean(resumeDetailProvider.read().data?.resume);

/** Recruiters talk with candidates who have a resume. Throws when that can't be found out. */
export async function findResume(): Promise<'resume' | 'none'> {
  if (!hasResume()) await resumeDetailProvider.holder.fresh();
  return hasResume() ? 'resume' : 'none';
}
