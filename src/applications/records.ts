import { envelope } from '../records/account.ts';
import { bool, int, list, record, text } from '../records/index.ts';
import { JobListItem, JobListPage } from '../records/jobs.ts';
import { recordedJob } from '../records/recordedJob.ts';

/** A job in the candidate's own lists: kept, seen, or one whose recruiter looked at the resume. */
export class SavedJobItem extends record('SavedJobItem', {
  id: int,
  user_id: int,
  job_id: int,
  company_id: int,
  company_user_id: int,
  readed: int,
  flashed: int,
  ...recordedJob,
}) {}

export class SavedJobsDay extends record('SavedJobsDay', { date: text, list: list(SavedJobItem) }) {}

/** Counts in days, not in jobs. */
export class SavedJobsPage extends record('SavedJobsPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(SavedJobsDay),
}) {}

export class SavedJobsPageResponse extends envelope('SavedJobsPageResponse', SavedJobsPage) {}

export class FavouriteCompany extends record('FavouriteCompany', {
  id: int,
  name: text,
  short_name: text,
  hospital_level: int,
  company_category: int,
  company_type: int,
  company_size: int,
  logo: text,
  benefit: list(text),
  job_count: int,
  rmd: int,
  quick: int,
  check_flag: int,
}) {}

export class FavouriteCompaniesPage extends record('FavouriteCompaniesPage', {
  total: int,
  page: int,
  page_size: int,
  list: list(FavouriteCompany),
}) {}

export class FavouriteCompaniesResponse extends envelope('FavouriteCompaniesResponse', FavouriteCompaniesPage) {}

export class NewJobsPage extends record('NewJobsPage', {
  page: int,
  total: int,
  page_size: int,
  has_intention: bool,
  list: list(JobListItem),
}) {}

export class NewJobsResponse extends envelope('NewJobsResponse', NewJobsPage) {}
export class RecommendJobsResponse extends envelope('RecommendJobsResponse', JobListPage) {}

/** An employer that keeps the candidate's resume. */
export class InterestedCompany extends record('InterestedCompany', {
  id: int,
  user_id: int,
  resume_id: int,
  job_id: int,
  company_id: int,
  company_user_id: int,
  readed: int,
  flashed: int,
  title: text,
  logo: text,
  company_category: text,
  hospital_level: text,
  company_size: text,
  benefit: list(text),
  company_tags: list(text),
  city_name: text,
  area_name: text,
  township: text,
  job_count: int,
  create_time: text,
  update_time: text,
}) {}

export class InterestedCompaniesPage extends record('InterestedCompaniesPage', {
  collect_list: list(InterestedCompany),
  jobs: list(JobListItem),
  page: int,
  page_size: int,
  total: int,
}) {}

export class InterestedCompaniesResponse extends envelope('InterestedCompaniesResponse', InterestedCompaniesPage) {}

export class ViewedMeDayCount extends record('ViewedMeDayCount', { day: text, count: int }) {}

export class ViewedMePage extends record('ViewedMePage', {
  view_list: list(SavedJobItem),
  stat: list(ViewedMeDayCount),
  jobs: list(JobListItem),
  page: int,
  page_size: int,
  total: int,
}) {}

export class ViewedMeResponse extends envelope('ViewedMeResponse', ViewedMePage) {}

/** How far one of the candidate's applications has come. */
export class CastingProcess extends record('CastingProcess', {
  id: int,
  user_id: int,
  resume_id: int,
  attachment_id: int,
  job_id: int,
  job_title: text,
  company_id: int,
  company_user_id: int,
  tag: int,
  exports: int,
  /** 1 when the employer has read the resume. */
  status: int,
  read_time: text,
  suite_time: text,
  created_at: text,
  updated_at: text,
}) {}

export class CastingProcessResponse extends envelope('CastingProcessResponse', CastingProcess) {}

/** A job that the candidate applied to. */
export class MyApplicationItem extends record('MyApplicationItem', {
  id: int,
  user_id: int,
  resume_id: int,
  attachment_id: int,
  job_id: int,
  job_title: text,
  company_id: int,
  company_user_id: int,
  company_name: text,
  company_category: int,
  company_size: int,
  hospital_level: int,
  /** 1 still hires. */
  job_status: int,
  salary: int,
  education: int,
  experience: int,
  hr_name: text,
  hr_avatar: text,
  hr_post: text,
  company_tags: list(text),
  city_name: text,
  area_name: text,
  tag: int,
  exports: int,
  status: int,
  day: text,
  date: text,
  created_at: text,
  updated_at: text,
}) {}

export class MyApplicationsDay extends record('MyApplicationsDay', { date: text, list: list(MyApplicationItem) }) {}

/** Counts in days, not in applications. */
export class MyApplicationsPage extends record('MyApplicationsPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(MyApplicationsDay),
}) {}

export class MyApplicationsResponse extends envelope('MyApplicationsResponse', MyApplicationsPage) {}
