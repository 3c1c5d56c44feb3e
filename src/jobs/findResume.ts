import { ResumeNotFoundError } from '../net/index.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

export const hasResume = (): boolean => Boolean(resumeDetailProvider.read().data?.resume);

/** Recruiters talk with candidates who have a resume. Throws when that can't be found out. */
export async function findResume(): Promise<'resume' | 'none'> {
  try {
    const { data } = hasResume() ? resumeDetailProvider.read() : await resumeDetailProvider.holder.fresh();
    return data?.resume ? 'resume' : 'none';
  } catch (failure) {
    if (failure instanceof ResumeNotFoundError) return 'none';
    throw failure;
  }
}
