import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import type { TalentListItem } from './records.ts';

const FRESH = 1;
/** The years with which each choice of experience begins, by its value. */
const YEARS_FROM = [0, 0, 0, 1, 3, 5, 10, 15, 20];

type Demands = Pick<EmployerJobBrief, 'education' | 'experience' | 'salary'>;
type Offers = Pick<TalentListItem, 'education' | 'identity_type' | 'service_year' | 'job_salary'>;

/** Which of the job's demands somebody meets; a job that demands nothing there has none to meet. */
export function talentFit(talent: Offers, job: Demands) {
  const years = Number.parseInt(talent.service_year ?? '', 10) || 0;
  const { education, experience, salary } = job;
  return {
    education: Boolean(education) && (talent.education ?? 0) >= education!,
    experience:
      Boolean(experience) &&
      (experience === FRESH ? talent.identity_type === FRESH : years > 0 && years >= YEARS_FROM[experience!]!),
    salary: Boolean(salary && talent.job_salary) && talent.job_salary! <= salary!,
  };
}
