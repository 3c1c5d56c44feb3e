/*
 * Describes the answers about a company's own jobs and addresses, each payload wrapped by envelope
 * into a reply class. A job comes in several shapes that can't stand in for each other:
 * EmployerJobBrief and JobRecord hold codes as numbers, EmployerJobListItem holds words, and
 * PostedJobRecord holds lists for its categories and professions. The field readers are strict and
 * throw a RecordError on a value of another type, so each reply must be read with its own class.
 */
import { int, list, real, text } from './fields.ts';
import { CompanyAddress, JobCompanyBrief, JobRecord, jobCourse, jobPresence, jobTerms } from './jobs.ts';
import { record } from './record.ts';
import { envelope } from './replies.ts';
import { jobPay } from './salaryRange.ts';

/** One of the company's online jobs, with its place of work; codes are shown through the tables of options. */
export class EmployerJobBrief extends record('EmployerJobBrief', {
  id: int,
  source: int,
  title: text,
  ...jobPay,
  education: int,
  experience: int,
  label: int,
  profess: text,
  rmd: int,
  quick: int,
  hot: int,
  address_id: int,
  province_id: int,
  city_id: int,
  area_id: int,
  towncode: int,
  province_name: text,
  city_name: text,
  area_name: text,
  township: text,
  detail: text,
  lon: real,
  lat: real,
}) {}

class EmployerJobPage extends record('EmployerJobPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(EmployerJobBrief),
}) {}
export class EmployerJobListResponse extends envelope('EmployerJobListResponse', EmployerJobPage) {}

class CompanyAddressPage extends record('CompanyAddressPage', {
  list: list(CompanyAddress),
  total: int,
  page: int,
  page_size: int,
}) {}
export class CompanyAddressListReply extends envelope('CompanyAddressListReply', CompanyAddressPage) {}
export class CompanyAddressReply extends envelope('CompanyAddressReply', CompanyAddress) {}

/** One job of the company in the list of all its jobs, with its codes already in words. */
export class EmployerJobListItem extends record('EmployerJobListItem', {
  id: int,
  source: int,
  user_id: int,
  category: list(text),
  company_name: text,
  company_id: int,
  company_logo: text,
  title: text,
  job_desc: text,
  salary: text,
  education: text,
  experience: text,
  label: text,
  profess: text,
  self_job_top: int,
  rmd: int,
  hot: int,
  quick: int,
  view: int,
  resume_all: int,
  reason: text,
  province_name: text,
  city_name: text,
  status: int,
  status_label: text,
  sort: text,
  offline_label: text,
  offline_at: text,
  active_time: text,
  created_at: text,
  updated_at: text,
}) {}

/**
 * Pages like those of EmployerJobPage, but neither class can read the other's entries: education
 * is a text here and a number there.
 */
class EmployerJobListPage extends record('EmployerJobListPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(EmployerJobListItem),
}) {}
export class EmployerJobManageResponse extends envelope('EmployerJobManageResponse', EmployerJobListPage) {}

/**
 * The address and the company travel beside the job, because JobRecord itself holds no more of
 * them than address_id and company_id.
 */
export class EmployerJobDetail extends record('EmployerJobDetail', {
  job: JobRecord,
  address: CompanyAddress,
  company: JobCompanyBrief,
}) {}
export class EmployerJobDetailResponse extends envelope('EmployerJobDetailResponse', EmployerJobDetail) {}

/**
 * A code together with its wording. PostedJobRecord has a list of these under profess, where
 * JobRecord has a single text.
 */
class OptionItem extends record('OptionItem', { value: int, label: text }) {}

/** A job as the service stored it after a change; unlike everywhere else its categories come as lists. */
class PostedJobRecord extends record('PostedJobRecord', {
  id: int,
  source: int,
  user_id: int,
  category_ids: list(int),
  category_labels: list(text),
  ...jobTerms,
  profess: list(OptionItem),
  ...jobPresence,
  ...jobCourse,
}) {}
/**
 * JobRecord can't serve as the payload: its category_ids and category_labels are texts and would
 * refuse the lists that come after a change.
 */
export class JobActionReply extends envelope('JobActionReply', PostedJobRecord) {}

/**
 * None of the three texts has a default, so a part that is left out is null and not an empty text.
 */
class AiJobDescResult extends record('AiJobDescResult', {
  content: text,
  responsibilities: text,
  requirements: text,
}) {}
export class AiJobDescReply extends envelope('AiJobDescReply', AiJobDescResult) {}
