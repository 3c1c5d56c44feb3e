/*
 * Defines jobs, their companies and their addresses as the service sends them. JobListItem is the
 * short form, which JobSearchResponse delivers in pages; JobRecord is the whole job, put together
 * from the groups jobTerms, jobPresence and jobCourse. Those groups are also spread into the
 * record of a changed job, so an edit to one reaches both. Plain fields throw on a value of the
 * wrong type, whereas commaList accepts anything and yields a list.
 */
import { int, list, real, text } from './fields.ts';
import { joined } from './joined.ts';
import { type Field, record } from './record.ts';
import { envelope } from './replies.ts';

/** Tags that come as one text with commas, where "0" stands for none. */
function splitCommaList(json: unknown): string[] {
  // Entries of a real list are turned into text but not filtered, so a 0 stays as "0" here.
  if (Array.isArray(json)) return json.map(String);
  // "a,0,,b" gives ["a", "b"]. An empty text splits into one empty part and so gives []. Parts
  // aren't trimmed: " 0" would stay.
  return typeof json === 'string' ? json.split(',').filter((part) => part !== '' && part !== '0') : [];
}

/**
 * Absent tags read as an empty list, not as null. Records without tags share this one list, and
 * freezing it keeps a change through one from showing in the others.
 */
const commaList: Field<readonly string[]> = { read: splitCommaList, absent: Object.freeze([]) };

/** A job as every candidate list shows it, with its codes already in words. */
export class JobListItem extends record('JobListItem', {
  id: int,
  source: int,
  user_id: int,
  company_name: text,
  short_name: text,
  company_id: int,
  company_logo: text,
  company_category: text,
  company_size: text,
  hospital_level: text,
  title: text,
  city_name: text,
  area_name: text,
  township: text,
  salary: text,
  education: text,
  experience: text,
  label: text,
  profess: text,
  benefit: commaList,
  rmd: int,
  quick: int,
  hot: int,
  active_time: text,
  is_search_ad: int,
  search_ad_keyword: text,
  publish_ts: int,
}) {}

export class JobListPage extends record('JobListPage', {
  page: int,
  total: int,
  page_size: int,
  /** The place that a widened list covers. */
  scope: text,
  list: list(JobListItem),
}) {}

export class JobSearchResponse extends envelope('JobSearchResponse', JobListPage) {}

/**
 * lon and lat must come as JSON numbers; a text such as "121.4" is refused.
 */
export class CompanyAddress extends record('CompanyAddress', {
  id: int,
  company_id: int,
  province_id: int,
  city_id: int,
  area_id: int,
  province_name: text,
  city_name: text,
  area_name: text,
  is_default: int,
  detail: text,
  lon: real,
  lat: real,
}) {}

/** The names from province to district. */
export const regionOf = ({ province_name, city_name, area_name }: CompanyAddress, separator: string): string =>
  joined(separator, province_name, city_name, area_name);

// What a job says, how it is found, and how it stands: the answer to a change has the same.
export const jobTerms = {
  company_id: int,
  title: text,
  job_desc: text,
  job_desc_parse: text,
  quantity: int,
  salary: int,
  salary_start: int,
  salary_end: int,
  salary_type: int,
  education: int,
  experience: int,
  job_type: int,
  label: int,
};
/**
 * Only fields with the same type in both answers can go into a shared group. The categories and
 * profess stay outside, being texts in JobRecord and lists after a change.
 */
export const jobPresence = {
  job_self_top: int,
  hot: int,
  quick: int,
  rmd: int,
  mini_program_qrcode: text,
  view_count: int,
  share_count: int,
};
/**
 * JobRecord has collect_count and resume_all between jobPresence and this group. The record of a
 * changed job has neither, so they don't belong in a group.
 */
export const jobCourse = {
  address_id: int,
  remark: text,
  status: int,
  offline_at: text,
  created_at: text,
  updated_at: text,
};

/** The whole job, as its recruiter wrote it. */
export class JobRecord extends record('JobRecord', {
  id: int,
  source: int,
  user_id: int,
  category_ids: text,
  category_labels: text,
  ...jobTerms,
  profess: text,
  ...jobPresence,
  collect_count: int,
  resume_all: int,
  ...jobCourse,
}) {}

/**
 * benefit is the one field with a default, an empty list. Unlike in JobListItem it must come as a
 * list: a text with commas throws.
 */
export class JobCompanyBrief extends record('JobCompanyBrief', {
  id: int,
  name: text,
  short_name: text,
  ep_type: int,
  ep_no: text,
  company_category: text,
  hospital_level: text,
  company_size: text,
  logo: text,
  benefit: list(text).or([]),
  job_count: int,
}) {}

/**
 * ep_type is a text here but a number in JobCompanyBrief, so the two can't be compared directly.
 */
export class EnterpriseDossier extends record('EnterpriseDossier', {
  id: int,
  ep_type: text,
  ep_name: text,
  ep_cert_no: text,
  business_scope: text,
  established_time: text,
  industry: text,
  charge_person_type: text,
  charge_person_name: text,
  registered_address: text,
  registered_capital: text,
  registered_org: text,
  social_security_account: text,
  business_period_from: text,
  location: text,
  ep_business_period_to: text,
  ep_type_scope: text,
  ep_status: text,
  qrcode: text,
  qr_expire: text,
}) {}

export class CompanyAlbumImage extends record('CompanyAlbumImage', {
  id: int,
  company_id: int,
  img_url: text,
  created_at: text,
}) {}
