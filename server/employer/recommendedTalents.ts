/*
 * Answers a recruiter's search for candidates for one of the company's own jobs. The search itself
 * is done elsewhere; here its result is cut to a page, and the resumes on that page are turned
 * into the entries the list shows.
 */
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { jobOf } from '../jobs/data.ts';
import { pageOf } from '../kit/paging.ts';
import { completionOf } from '../resumes/resumeCompletion.ts';
import { employerOf } from './data.ts';
import { activeText, findTalents } from './talent.ts';

/** Somebody in the recommended list. */
function listedTalent(document: Fields): Fields {
  const { resume, education_list, job_history_list } = document;
  // Fields are picked by name, so whatever else a resume holds stays out of the answer until it is
  // added here.
  const { id, user_id, real_name, avatar, age, sex, description, education, identity_type, work_time, service_year } =
    resume;
  const { job_intention_text, job_salary, job_search_status, cat_status } = resume;
  return {
    ...{ id, user_id, real_name, avatar, age, sex, description, education, identity_type, work_time, service_year },
    job_area_text: (resume.job_area ?? []).map(({ name }: Fields) => name).join(),
    ...{ job_intention_text, job_salary, job_search_status, cat_status, perfection: completionOf(document).score },
    education_list,
    job_history_list: (job_history_list ?? []).map(
      ({ department: section, start_time: job_start, end_time: job_end, title, ...work }: Fields) => ({
        ...work,
        section,
        job_start,
        job_end,
        title: `${title ?? ''}`,
      }),
    ),
    active_time: activeText(document),
  };
}

export const recommendedTalents: Endpoints = {
  'POST /v3/company/resume/index': ({ db, user, body }) => {
    const company = employerOf(db, user);
    const job = jobOf(db, body.job_id);
    // Another company's job gets the same refusal as a missing one.
    if (!company || !job || job.company_id !== company.id) throw refuse(404, '职位不存在或已删除');
    const page = pageOf(findTalents(db, job, company, body), body);
    return { ...page, list: page.list.map(listedTalent) };
  },
};
