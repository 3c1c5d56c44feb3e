import { loadStoredLoginUser } from '../net/index.ts';
import { hasUnfinishedJob } from '../onboarding/unfinished.ts';
import type { AppRoute } from '../pages/AppRoute.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';

/** Whether a candidate still has to go through the registration: a job can't be recommended without these. */
function needsCandidateRegistration({ resume, education_list }: ResumeDetail): boolean {
  return (
    !resume ||
    (resume.job_search_status ?? 0) < 2 ||
    !resume.job_intention_data?.length ||
    !resume.job_area?.length ||
    resume.job_salary === null ||
    !education_list?.length
  );
}

async function candidateStart(): Promise<AppRoute> {
  const { data: resume } = await resumeDetailProvider.holder.fresh().catch(() => ({ data: null }));
  const isUnfinished = resume && (needsCandidateRegistration(resume) || (await hasUnfinishedJob()));
  return isUnfinished ? '/register/doc/one' : '/doctor';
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
