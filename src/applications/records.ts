/*
 * Describes the replies for two paged lists: companies that keep the candidate's resume, and views
 * of the candidate. Each response wraps its page record in an envelope, and each page carries its
 * own entries, a list of jobs and the paging numbers.
 */
import { int, list, record, text } from '../records/index.ts';
import { JobListItem } from '../records/jobs.ts';
import { envelope } from '../records/replies.ts';
import { SavedJobItem } from '../subjects/applications/records.ts';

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

/**
 * The entries are under collect_list here but under view_list in ViewedMePage; code that reads
 * both has to pick the right key.
 */
class InterestedCompaniesPage extends record('InterestedCompaniesPage', {
  collect_list: list(InterestedCompany),
  jobs: list(JobListItem),
  page: int,
  page_size: int,
  total: int,
}) {}

export class InterestedCompaniesResponse extends envelope('InterestedCompaniesResponse', InterestedCompaniesPage) {}

export class ViewedMeDayCount extends record('ViewedMeDayCount', { day: text, count: int }) {}

/**
 * The entries are SavedJobItem records, and stat adds counts by day.
 */
class ViewedMePage extends record('ViewedMePage', {
  view_list: list(SavedJobItem),
  stat: list(ViewedMeDayCount),
  jobs: list(JobListItem),
  page: int,
  page_size: int,
  total: int,
}) {}

export class ViewedMeResponse extends envelope('ViewedMeResponse', ViewedMePage) {}
