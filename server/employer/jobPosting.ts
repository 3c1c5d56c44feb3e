/*
 * Lets recruiters list, write, change and withdraw the jobs of their company. What they enter
 * passes through one function that refuses incomplete input and decides between online and
 * rejected; creating and editing both store its result. Changes to a job end by rebuilding the
 * short job index on the workplace and answering with the job in the form the editor uses. Access
 * goes by company, so colleagues can work on each other's jobs.
 */
import { JobCategoryCatalogue } from '../../src/pickers/JobCategoryCatalogue.ts';
import { lookupEducationLabel, lookupExperienceLabel } from '../../src/records/options.ts';
import { OFFLINE, ONLINE, REJECTED } from '../../src/subjects/jobs/jobStatus.ts';
import { type Db, nextId } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { jobOf, jobs } from '../jobs/data.ts';
import { favouriteJobs } from '../jobs/ownLists.ts';
import { payText, salaryCodeOf } from '../jobs/pay.ts';
import type { Job } from '../jobs/seeds.ts';
import { addressOf, companyBrief, shownJob } from '../jobs/shownJob.ts';
import { codes, fits } from '../kit/filters.ts';
import { pageOf } from '../kit/paging.ts';
import { placeOf } from '../kit/places.ts';
import { dayOf, seconds } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { ownWorkplace, type Workplace, workAddresses, workplaceOf } from './data.ts';
import { describeDuties } from './jobDescriptions.ts';

/**
 * The position in this list is the job's status, so the order must follow the status numbers; 0
 * has no label.
 */
const statusLabels = ['', '招聘中', '等待审核', '已下线', '审核失败'];

/** A position with its department and group, or a department with its group. */
const placesInCatalogue = new Map<number, number[]>();
// Groups, departments and positions are parallel lists: the departments of group g stand at index
// g, and their positions at [g][d].
JobCategoryCatalogue.groups.forEach((group, g) => {
  JobCategoryCatalogue.departments[g]!.forEach((department, d) => {
    // A department fills the position's slot with its own value, so the entries keep three numbers
    // with the group last.
    placesInCatalogue.set(department.value, [department.value, department.value, group.value]);
    for (const { value } of JobCategoryCatalogue.positions[g]![d]!)
      placesInCatalogue.set(value, [value, department.value, group.value]);
  });
});

function ownJob(db: Db, user: Person, id: unknown): Job {
  const job = jobOf(db, id);
  // A missing job and one of another company get the same answer. Somebody without a workplace has
  // no company id to match and is refused too.
  if (!job || job.company_id !== workplaceOf(db, user)?.company.id) throw refuse(404, '职位不存在或已删除');
  return job;
}

/**
 * Finds eleven digits beginning with 1 even inside a longer number, and the words in either case.
 * Without the g flag, test() keeps no position between calls, so the pattern can be shared.
 */
const contact = /1\d{10}|微信|QQ|加v/i;

/** What a candidate's search and list need of what the recruiter entered; refuses what no job can do without. */
function enteredJob(db: Db, { company }: Workplace, body: Fields) {
  if (!company.company_size || !company.company_desc) throw refuse(400, '请先完善单位资料，再发布职位');
  const title = `${body.title ?? ''}`.trim();
  // Ids outside the catalogue drop out here; if none is left, the next line refuses the job. A
  // position brings its department and group along, so a search by any of the three can match.
  const categories: number[] = (body.category_ids ?? []).flatMap((id: number) => placesInCatalogue.get(id) ?? []);
  if (!title || categories.length === 0) throw refuse(400, '请填写职位名称和职位类型');
  if (`${body.job_desc ?? ''}`.length < 21) throw refuse(400, '职位描述最少20个字');
  // The address has to belong to this company; an id from another one counts as none chosen. The
  // comparison is strict, so the id must come as a number.
  const address = workAddresses(db).find(({ id, company_id }) => id === body.address_id && company_id === company.id);
  if (!address) throw refuse(400, '请选择工作地址');
  const { salary_start, salary_end, salary_type, education, experience } = body;
  // Written as a negation so that missing numbers, whose comparisons are false, are refused too.
  if (!(salary_start > 0 && salary_end > salary_start)) throw refuse(400, '请选择薪资范围');
  // Contact details do not refuse the request: the job is stored as rejected, and the remark
  // reaches the recruiter's list as the reason.
  const isClean = !contact.test(title) && !contact.test(body.job_desc);
  return {
    title,
    categories,
    category_label: `${body.category_labels?.[0] ?? ''}`,
    salary: salaryCodeOf((salary_start + salary_end) / (salary_type === 5 ? 24 : 2)),
    education,
    experience,
    job_desc: body.job_desc as string,
    address,
    entered: {
      category_ids: body.category_ids.join(','),
      category_labels: body.category_labels.join(','),
      ...{ salary_start, salary_end, salary_type, address_id: address.id },
      remark: isClean ? '' : '职位名称或描述中含有联系方式，请删除后重新发布',
    },
    status: isClean ? ONLINE : REJECTED,
  };
}

/** The company's index tells of its jobs too. */
function changed(db: Db, workplace: Workplace, job: Job) {
  // Rebuilt from the jobs table, so call this after the job has been added or altered; otherwise
  // the index holds the old status.
  workplace.jobs = jobs(db)
    .filter(({ company_id }) => company_id === workplace.company.id)
    .map(({ id, status }) => ({ id, status }));
  // The lists are stored as text joined by commas; "10079,10080" goes back as [10079, 10080].
  const { category_ids, category_labels, ...shown } = shownJob(job);
  return {
    ...shown,
    category_ids: `${category_ids}`.split(',').map(Number),
    category_labels: `${category_labels}`.split(','),
    profess: [],
  };
}

function inList(job: Job, company: Fields) {
  // A job without an address of its own is shown at the company's place.
  const { province_name, city_name } = placeOf(job.address ?? company);
  return {
    ...{ id: job.id, source: 1, user_id: job.user_id, category: [job.category_label], title: job.title },
    ...{ company_name: company.name, company_id: company.id, company_logo: company.logo, job_desc: '' },
    salary: payText(job),
    education: lookupEducationLabel(job.education),
    experience: lookupExperienceLabel(job.experience),
    ...{ label: '', profess: '', self_job_top: 0, rmd: 0, hot: 0, quick: job.quick, view: job.view_count },
    ...{ resume_all: job.resume_all, reason: job.entered?.remark ?? '', province_name, city_name },
    ...{ status: job.status, status_label: statusLabels[job.status], sort: '', offline_label: '', offline_at: '' },
    ...{ active_time: '', created_at: dayOf(job.published * 1000), updated_at: '' },
  };
}

export const jobPosting: Endpoints = {
  'GET /v1/employer/jobs': ({ db, user, query }) => {
    const { company } = ownWorkplace(db, user);
    const asked = codes(query.status ? JSON.parse(query.status) : '');
    const found = jobs(db).filter(({ company_id, status }) => company_id === company.id && fits(status, asked));
    // filter() has made a new array, so sorting leaves the order of the jobs table alone.
    const newestFirst = found.sort((one, other) => other.published - one.published);
    const page = pageOf(newestFirst, { page: query.page });
    return { ...page, list: page.list.map((job) => inList(job, company)) };
  },

  'GET /v3/company/jobs/:id': ({ db, user, params }) => {
    const job = ownJob(db, user, params.id);
    const { company } = ownWorkplace(db, user);
    // Favourites kept here are added to the job's stored count for this answer alone; the stored
    // count stays as it is.
    const collect_count = job.collect_count + favouriteJobs(db).filter(({ job_id }) => job_id === job.id).length;
    return {
      job: { ...shownJob(job), collect_count },
      address: addressOf(company, job),
      company: companyBrief(db, company),
    };
  },

  'POST /v1/employer/jobs': ({ db, user, body }) => {
    const workplace = ownWorkplace(db, user);
    const job: Job = {
      ...enteredJob(db, workplace, body),
      id: nextId(jobs(db)),
      company_id: workplace.company.id,
      user_id: user.id,
      field: 'office',
      quantity: body.quantity ?? 1,
      ...{ quick: 0, promoted: false, view_count: 0, collect_count: 0, resume_all: 0 },
      published: seconds(),
    };
    // This has to come before changed(), which reads the table to build the index.
    jobs(db).unshift(job);
    return changed(db, workplace, job);
  },

  'PUT /v1/employer/jobs/:id': ({ db, user, params, body }) => {
    const workplace = ownWorkplace(db, user);
    const job = ownJob(db, user, params.id);
    // Refusals are thrown here, before the job is touched, so a refused edit leaves it whole.
    const { status, ...entered } = enteredJob(db, workplace, body);
    // A job that was taken offline stays so until it is published again.
    const staysOffline = job.status === OFFLINE && status === ONLINE;
    // A rejection still replaces offline. An edit leaves the published time and the counts alone.
    Object.assign(job, entered, { quantity: body.quantity ?? 1, status: staysOffline ? OFFLINE : status });
    return changed(db, workplace, job);
  },

  'POST /v1/employer/jobs/online': ({ db, user, body }) => {
    const job = ownJob(db, user, body.id);
    if (job.status === REJECTED) throw refuse(400, '审核未通过，请修改后重新发布');
    // Publishing again renews the time, which moves the job to the front of the newest-first list.
    Object.assign(job, { status: ONLINE, published: seconds() });
    return changed(db, ownWorkplace(db, user), job);
  },

  'POST /v1/employer/jobs/offline': ({ db, user, body }) => {
    const job = ownJob(db, user, body.id);
    job.status = OFFLINE;
    return changed(db, ownWorkplace(db, user), job);
  },

  'POST /v1/employer/jobs/ai_write_desc': ({ db, user, body }) => {
    if (!body.title && !body.raw_text) throw refuse(400, '请先填写职位名称');
    return describeDuties(`${body.title}`, `${body.raw_text}`, ownWorkplace(db, user).company);
  },
};
