import { salaryRangeLabel } from '../../src/records/options.ts';
import type { Db } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { jobOf, siteOf } from '../jobs/data.ts';
import { applications } from '../jobs/ownLists.ts';
import type { Job } from '../jobs/seeds.ts';
import { codes, fits, wordsOf } from '../kit/filters.ts';
import { DAY, dayOf, timeOf } from '../kit/time.ts';
import { allResumes, hasBlocked } from '../resumes/data.ts';
import { experienceOf } from '../resumes/experience.ts';
import { completionOf } from '../resumes/resumeCompletion.ts';

/** Some people show their resume to nobody but those they applied to, and some employers are never to see it. */
export function isShownTo(db: Db, document: Fields, company: Fields): boolean {
  const { resume } = document;
  if (hasBlocked(document, company)) return false;
  if (resume.cat_status !== 1) return true;
  return applications(db).some(
    ({ user_id, job_id }) => user_id === resume.user_id && jobOf(db, job_id)?.company_id === company.id,
  );
}

const textOf = ({ resume, job_history_list, education_list }: Fields): string =>
  [
    ...[resume.real_name, resume.job_intention_text, resume.description],
    ...(job_history_list ?? []).flatMap(({ company_name, department, job_name }: Fields) => [
      company_name,
      department,
      job_name,
    ]),
    ...(education_list ?? []).flatMap(({ school, profess }: Fields) => [school, profess]),
  ]
    .join(' ')
    .toLowerCase();

/** What a recruiter asks of people in any list: words, and choices that travel as "2,4" or as a list. */
export function suits(document: Fields, { keywords, education, experience, salary, sex, status }: Fields): boolean {
  const { resume } = document;
  const words = wordsOf(keywords);
  return (
    fits(resume.education, codes(education)) &&
    fits(experienceOf(document), codes(experience)) &&
    fits(resume.job_salary, codes(salary)) &&
    fits(resume.job_search_status, codes(status)) &&
    (!Number(sex) || resume.sex === Number(sex)) &&
    (words.length === 0 || words.every((word) => textOf(document).includes(word)))
  );
}

const NOT_LOOKING = 2;

/** How well somebody fits a job, from 0 for not at all. The position decides, then the place, then what was learned. */
function matchOf(document: Fields, job: Job, site: Fields): number {
  const { resume, job_history_list } = document;
  const wanted: Fields[] = resume.job_intention_data ?? [];
  const places: Fields[] = resume.job_area ?? [];
  const isSame = wanted.some(({ id }) => id === job.categories[0]);
  if (!isSame && !wanted.some(({ pid }) => pid === job.categories[1])) return 0;
  const inCity = places.some(({ id }) => id === site.city_id);
  if (!inCity && !places.some(({ id, pid }) => id === site.province_id || pid === site.province_id)) return 0;
  const wards: string[] = (job_history_list ?? []).map(({ department }: Fields) => department || '?');
  const knowsWard = wards.findIndex((ward) => job.title.includes(ward));
  return (
    1 +
    (isSame ? 8 : 0) +
    (inCity ? 6 : 0) +
    (knowsWard === 0 ? 6 : knowsWard > 0 ? 2 : 0) +
    (resume.education >= job.education ? 3 : 0) +
    (experienceOf(document) >= job.experience ? 3 : 0) +
    (resume.job_salary <= job.salary ? 4 : 0) +
    (resume.job_search_status > 3 ? 2 : 0) +
    completionOf(document).score / 10
  );
}

const changedAt = ({ resume }: Fields): string => resume.refresh_time ?? '';

/** Who is looking for such a job there, the best first, or those who were here last. */
export function findTalents(db: Db, job: Job, company: Fields, query: Fields): Fields[] {
  const site = siteOf(db, job);
  const found = allResumes(db)
    .filter((one) => one.resume.status === 1 && one.resume.job_search_status !== NOT_LOOKING && suits(one, query))
    .map((document) => ({ document, match: matchOf(document, job, site) }))
    .filter(({ document, match }) => match > 0 && isShownTo(db, document, company));
  const isNewest = Number(query.new) === 1;
  found.sort(
    (one, other) =>
      (isNewest ? 0 : other.match - one.match) || changedAt(other.document).localeCompare(changedAt(one.document)),
  );
  return found.map(({ document }) => document);
}

/** When somebody was last here, as recruiters are told. */
export function activeText({ resume }: Fields): string {
  const at = timeOf(resume.refresh_time);
  const ago = Date.now() - at;
  if (ago < DAY / 24) return '刚刚活跃';
  if (resume.refresh_time?.startsWith(dayOf())) return '今日活跃';
  const steps: [number, string][] = [
    [2, '昨日活跃'],
    [3, '3日内活跃'],
    [7, '本周活跃'],
    [30, '本月活跃'],
  ];
  return steps.find(([days]) => ago < days * DAY)?.[1] ?? '';
}

/** Somebody in a recruiter's other lists: who applied, was downloaded, kept or looked at something. */
export function personBrief({ resume, job_history_list, education_list }: Fields): Fields {
  const [work] = job_history_list ?? [];
  const [school] = education_list ?? [];
  const { id: resume_id, user_id, real_name, avatar, age, sex, education, job_salary: salary, service_year } = resume;
  return {
    ...{ resume_id, user_id, real_name, avatar, age, sex, education, salary, service_year },
    ...{ job_intention: resume.job_intention_text ?? '', description: resume.description ?? '' },
    job_latest: work ? `${work.company_name} ${work.department ?? ''} ${work.job_name ?? ''}`.trim() : '',
    education_latest: school ? `${school.school} ${school.profess ?? ''}`.trim() : '',
    resume_tags: salaryRangeLabel(salary) ? [salaryRangeLabel(salary)] : [],
  };
}
