import { candidateImUid, employerImUid } from '../../src/im/records.ts';
import { JobCategoryCatalogue } from '../../src/pickers/JobCategoryCatalogue.ts';
import {
  companyNatureLabel,
  companyScaleLabel,
  hospitalLevelLabel,
  lookupEducationLabel,
  lookupExperienceLabel,
  salaryRangeLabel,
} from '../../src/records/options.ts';
import { applications, processOf } from './applications.ts';
import { chats } from '../chats/data.ts';
import { timeText } from '../kit/time.ts';
import { favouriteCompanies, favouriteJobs, noteView } from './collections.ts';
import { workplaces } from '../employer/companies.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse, withoutLogin } from '../http/endpoints.ts';
import { describeJob, type Job } from './seeds.ts';
import { activityOf, companyOf, jobOf, jobs, recruiterBrief } from './data.ts';
import { pageOf } from '../kit/paging.ts';
import { placeOf } from '../kit/places.ts';
import { searchJobs } from './jobSearch.ts';
import type { Person } from '../people/data.ts';
import { codePicture } from '../kit/pictures.ts';
import { WEB_URL } from '../http/settings.ts';

export const jobReports = table((): Fields[] => []);

/** Yuan a month for each salary code. */
const SALARIES = [0, 0, 2000, 3000, 4500, 6000, 8000, 10_000, 15_000, 20_000, 30_000, 50_000, 80_000];

/** The range that an amount lies in. */
export const salaryCodeOf = (monthly: number): number =>
  SALARIES.slice(0, -1).findLastIndex((start) => start <= monthly);

function knownJob(db: Db, id: unknown): Job {
  const job = jobOf(db, id);
  if (!job) throw refuse(404, '职位不存在或已删除');
  return job;
}

/** The job as its pages have it. */
export const shownJob = (job: Job) => ({
  id: job.id,
  source: 1,
  user_id: job.user_id,
  category_ids: `${job.categories[0]}`,
  category_labels: job.category_label,
  company_id: job.company_id,
  title: job.title,
  job_desc: describeJob(job),
  job_desc_parse: '',
  quantity: job.quantity,
  salary: job.salary,
  salary_start: SALARIES[job.salary],
  salary_end: job.salary && SALARIES[job.salary + 1],
  salary_type: 4,
  education: job.education,
  experience: job.experience,
  job_type: 1,
  label: 0,
  profess: '',
  job_self_top: 0,
  hot: 0,
  quick: job.quick,
  rmd: 0,
  mini_program_qrcode: '',
  view_count: job.view_count,
  share_count: 0,
  collect_count: job.collect_count,
  resume_all: job.resume_all,
  address_id: job.company_id,
  remark: '',
  status: job.status,
  offline_at: '',
  created_at: timeText(job.published * 1000),
  updated_at: timeText(job.published * 1000),
  ...job.entered,
});

export const companyBrief = (db: Db, company: Fields) => ({
  id: company.id,
  name: company.name,
  short_name: company.short_name,
  ep_type: company.ep_type,
  ep_no: '',
  company_category: companyNatureLabel(company.company_category),
  hospital_level: hospitalLevelLabel(company.hospital_level),
  company_size: companyScaleLabel(company.company_size),
  logo: company.logo,
  benefit: company.benefit,
  job_count: openJobs(db, company.id).length,
});

/** Where the job is done. */
export const addressOf = (company: Fields, job: Job) =>
  job.address ?? {
    id: company.id,
    company_id: company.id,
    province_id: company.province_id,
    city_id: company.city_id,
    area_id: company.area_id,
    ...placeOf(company),
    is_default: 1,
    detail: company.address,
    lon: null,
    lat: null,
  };

const departmentNames = new Map(JobCategoryCatalogue.departments.flat().map(({ value, label }) => [value, label]));

const openJobs = (db: Db, companyId: unknown, category = 0) =>
  jobs(db).filter(
    (job) => job.company_id === Number(companyId) && job.status === 1 && (!category || job.categories[1] === category),
  );

function listOfCompany(db: Db, { company_id, category_id, page }: Fields) {
  const found = pageOf(openJobs(db, company_id, Number(category_id) || 0), { page, page_size: 20 });
  const company = companyOf(db, Number(company_id)) ?? {};
  return {
    ...found,
    list: found.list.map((job) => ({
      job_id: job.id,
      job_name: job.title,
      company_id: company.id,
      company_name: company.name,
      logo: company.logo,
      job_salary: salaryRangeLabel(job.salary),
      job_city: placeOf(company).city_name,
      education: lookupEducationLabel(job.education),
      experience: lookupExperienceLabel(job.experience),
      quick: job.quick,
    })),
  };
}

function countByDepartment(db: Db, companyId: unknown) {
  const counts = new Map<number, number>();
  for (const { categories } of openJobs(db, companyId))
    counts.set(categories[1]!, (counts.get(categories[1]!) ?? 0) + 1);
  return [...counts].map(([id, count]) => ({ name: departmentNames.get(id) ?? '', count, id }));
}

/** Nobody can chat or apply without an account, so a guest's job says nothing of either. */
function detailOf(db: Db, job: Job, user: Person | undefined) {
  const company = companyOf(db, job.company_id) ?? {};
  const own = ({ user_id, job_id }: Fields) => user_id === user?.id && job_id === job.id;
  return {
    job: shownJob(job),
    address: addressOf(company, job),
    company: companyBrief(db, company),
    album_list: workplaces(db).find((workplace) => workplace.company.id === company.id)?.albums ?? [],
    company_dossier: null,
    hr: { ...recruiterBrief(db, job), active: activityOf(job) },
    casting: user
      ? applications(db)
          .filter(own)
          .map((one) => processOf(db, one))
      : null,
    collection: favouriteJobs(db).find(own) ?? null,
    mp_url: `pages/job/detail?id=${job.id}`,
  };
}

function bannersOf(db: Db) {
  const famous = jobs(db).filter(({ company_id, status }) => status === 1 && companyOf(db, company_id)?.is_famous);
  return famous.slice(0, 4).map((job, index) => {
    const company = companyOf(db, job.company_id) ?? {};
    const toJob = index % 2 === 1;
    return {
      content_type: toJob ? 2 : 1,
      content_id: toJob ? job.id : company.id,
      logo: company.logo,
      pic_url: '',
      title: toJob ? job.title : company.short_name,
      description: toJob ? `${company.short_name} · ${salaryRangeLabel(job.salary)}` : company.benefit.join(' · '),
      company_category: company.company_category,
      hospital_level: company.hospital_level,
      company_size: company.company_size,
    };
  });
}

export const jobEndpoints: Endpoints = {
  'POST /v1/candidate/jobs/search': ({ db, body }) => searchJobs(db, body),
  'GET /v3/jobs': withoutLogin(({ db, query }) => searchJobs(db, query)),

  'GET /v3/jobs/:id': withoutLogin(({ db, user, params }) => {
    const job = knownJob(db, params.id);
    job.view_count++;
    if (user) noteView(db, user, job);
    return detailOf(db, job, user);
  }),

  'POST /v3/jobs/qrcode': ({ db, body }) => codePicture(`${WEB_URL}job?id=${knownJob(db, body.id).id}`),

  'POST /v1/candidate/job/feedback': withoutLogin(({ db, user, body }) => {
    if (!body.job_id || !body.content) throw refuse(400, '请填写举报内容');
    jobReports(db).push({ ...body, user_id: user?.id ?? 0 });
    return true;
  }),

  'GET /v1/candidate/im/chat/job': ({ db, user, query }) => {
    const both = [candidateImUid(user.id), employerImUid(Number(query.company_user_id))];
    const chat = chats(db).find(({ members }) => both.every((member) => members.includes(member)));
    return chat ? { job_id: chat.job_id ?? 0, conv_id: chat.conv_id } : null;
  },
  'POST /v1/candidate/jobs/im/select': ({ db, body }) => {
    const found = jobs(db).filter(({ user_id, status }) => user_id === body.user_id && status === 1);
    const page = pageOf(found, { page_size: 100 });
    const list = page.list.map((job) => ({
      job_id: job.id,
      title: job.title,
      education: lookupEducationLabel(job.education),
      salary: salaryRangeLabel(job.salary),
      experience: lookupExperienceLabel(job.experience),
    }));
    return { ...page, list };
  },

  'GET /v1/candidate/campaign/app_carousel/0': ({ db }) => bannersOf(db),

  'POST /v3/doctor/company/info': ({ db, user, body }) => {
    const company = companyOf(db, Number(body.company_id));
    if (!company) throw refuse(404, '单位不存在');
    const { list, total } = listOfCompany(db, body);
    const own = ({ user_id, company_id }: Fields) => user_id === user.id && company_id === company.id;
    return {
      jobs_count: total,
      categories: countByDepartment(db, company.id),
      jobs: list,
      company: { ...company, job_count: total },
      msg: '',
      collection: favouriteCompanies(db).find(own) ?? null,
    };
  },
  'POST /v3/doctor/company/jobs': ({ db, body }) => listOfCompany(db, body),
};
