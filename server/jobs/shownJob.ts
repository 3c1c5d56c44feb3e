import { companyNatureLabel, companyScaleLabel, hospitalLevelLabel } from '../../src/records/options.ts';
import { shownAddress } from '../employer/data.ts';
import type { Db } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { timeText } from '../kit/time.ts';
import { openJobs } from './data.ts';
import { payOf } from './pay.ts';
import { describeJob, type Job } from './seeds.ts';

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
  ...payOf(job),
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

/** Where the job is done. */
export const addressOf = (company: Fields, job: Job) => job.address ?? shownAddress(company);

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
