import { ResumeNotFoundError, toApiError } from '../net/errors.ts';
import { loadStoredLoginUser } from '../net/LoginUserNotifier.ts';
import type { AppRoute } from '../pages/AppRoute.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { draftOf } from '../subjects/account/drafts.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

/** Whether a candidate still has to go through the registration: a job can't be recommended without these. */
function needsCandidateRegistration(detail: ResumeDetail | null): boolean {
  const resume = detail?.resume;
  return (
    !resume ||
    (resume.job_search_status ?? 0) < 2 ||
    !resume.job_intention_data?.length ||
    !resume.job_area?.length ||
    resume.job_salary === null ||
    !detail.education_list?.length
  );
}

async function candidateStart(): Promise<AppRoute> {
  try {
    const { data } = await ResumeApi.getResumeDetail();
    resumeDetailProvider.holder.take({ data });
    // A job that was being written down is in the last step, which the resume could do without.
    const isUnfinished = needsCandidateRegistration(data) || draftOf('work').read() !== undefined;
    return isUnfinished ? '/register/doc/one' : '/doctor';
  } catch (failure) {
    return toApiError(failure) instanceof ResumeNotFoundError ? '/register/doc/one' : '/doctor';
  }
}

/** Where this person belongs: consent, sign-in, a home, or the registration step that is still missing. */
export async function decideStartRoute(): Promise<AppRoute> {
  const user = loadStoredLoginUser();
  if (user?.id == null) return AppStorage.getBool('agreeLicense') ? '/login' : '/launch_privacy';
  const role = user.type || AppStorage.getInt('userType') || 1;
  if (role !== 1 && role !== 2) return '/login';
  void AppStorage.setInt('userType', role);
  return role === 1 ? candidateStart() : (await import('./employerStart.ts')).employerStart();
}
