/*
 * Describes the replies about kept jobs, kept companies and the candidate's applications. Kept
 * jobs and applications are nested: the envelope's `data` is a page, its `list` holds days, and
 * each day's `list` holds the items. Kept companies lack the middle level. CandidateCollectionApi
 * and CastingApi name the envelope classes when they send a request; the page and day classes stay
 * private to this module.
 */
import { int, list, record, text } from '../../records/index.ts';
import { recordedJob } from '../../records/recordedJob.ts';
import { envelope } from '../../records/replies.ts';
import { jobPay } from '../../records/salaryRange.ts';
import { JobFavourite } from '../jobs/records.ts';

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

/**
 * The inner `list` holds the jobs themselves. A page with two days of 3 and 4 jobs has a `list` of
 * length 2, although it shows 7 jobs.
 */
class SavedJobsDay extends record('SavedJobsDay', { date: text, list: list(SavedJobItem) }) {}

/** Counts in days, not in jobs. */
class SavedJobsPage extends record('SavedJobsPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(SavedJobsDay),
}) {}

export class SavedJobsPageResponse extends envelope('SavedJobsPageResponse', SavedJobsPage) {}

/**
 * The company's level, category, type and size are numbers here, so they need a lookup before they
 * can be shown as words.
 */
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

/**
 * A flat page: its `list` holds companies directly, without days in between.
 */
class FavouriteCompaniesPage extends record('FavouriteCompaniesPage', {
  total: int,
  page: int,
  page_size: int,
  list: list(FavouriteCompany),
}) {}

export class FavouriteCompaniesResponse extends envelope('FavouriteCompaniesResponse', FavouriteCompaniesPage) {}

/**
 * Links a user to a company. Its `id` belongs to the link, and is the one that a removal takes.
 */
export class CompanyFavourite extends record('CompanyFavourite', { id: int, user_id: int, company_id: int }) {}

export class FavouriteJobResponse extends envelope('FavouriteJobResponse', JobFavourite) {}
export class FavouriteCompanyResponse extends envelope('FavouriteCompanyResponse', CompanyFavourite) {}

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

/**
 * Answers for a single job, which is why the record stands directly in the envelope without a
 * page.
 */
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
  ...jobPay,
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

/**
 * Has the same shape as SavedJobsDay but other items, so code that walks the days can't treat the
 * jobs inside alike.
 */
class MyApplicationsDay extends record('MyApplicationsDay', { date: text, list: list(MyApplicationItem) }) {}

/** Counts in days, not in applications. */
class MyApplicationsPage extends record('MyApplicationsPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(MyApplicationsDay),
}) {}

/**
 * To reach every application of a page, go through `data.list` and then through the `list` of each
 * day.
 */
export class MyApplicationsResponse extends envelope('MyApplicationsResponse', MyApplicationsPage) {}
