import { CompanyNotCreatedError, ResumeNotFoundError, toApiError } from '../net/errors.ts';
import { loadStoredLoginUser } from '../net/LoginUserNotifier.ts';
import type { AppRoute } from '../pages/AppRoute.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { FaceVerifyApi } from '../subjects/account/FaceVerifyApi.ts';
import { CompanyApi } from '../subjects/company/CompanyApi.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

/** Whether a candidate still has to go through the registration: a job can't be recommended without these. */
export function needsCandidateRegistration(detail: ResumeDetail | null): boolean {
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

async function isFaceVerificationPending(): Promise<boolean> {
  try {
    return (await FaceVerifyApi.getStatus()).data?.required ?? false;
  } catch {
    return false;
  }
}

async function candidateStart(): Promise<AppRoute> {
  try {
    const { data } = await ResumeApi.getResumeDetail();
    resumeDetailProvider.holder.publish(data);
    return needsCandidateRegistration(data) ? '/register/doc/one' : '/doctor';
  } catch (failure) {
    return toApiError(failure) instanceof ResumeNotFoundError ? '/register/doc/one' : '/doctor';
  }
}

async function employerStart(): Promise<AppRoute> {
  try {
    const { data } = await CompanyApi.getMyCompanyIndex();
    if (!data) return '/register/company/one';
    if (!data.jobs) return '/register/company/job';
    if (data.company_auth && data.company_auth.status !== 3) return '/company';
    return (await isFaceVerificationPending()) ? '/register/company/face-verify' : '/register/company/auth';
  } catch (failure) {
    return toApiError(failure) instanceof CompanyNotCreatedError ? '/register/company/one' : '/company';
  }
}

/** Where this person belongs: consent, sign-in, a home, or the registration step that is still missing. */
export async function decideStartRoute(): Promise<AppRoute> {
  const user = loadStoredLoginUser();
  if (user?.id == null) return AppStorage.getBool('agreeLicense') ? '/login' : '/launch_privacy';
  const role = user.type || AppStorage.getInt('userType') || 1;
  if (role !== 1 && role !== 2) return '/login';
  void AppStorage.setInt('userType', role);
  return role === 1 ? candidateStart() : employerStart();
}
