/*
 * Describes the replies and the query behind the recruiter's candidate lists. Each reply is an
 * envelope around a page, which in turn holds a list of entries. The query goes the other way: the
 * filter page changes it, and the list's holder turns it into a request body. Fields shared by the
 * interaction entries are kept in plain objects and spread into each record.
 */
import { int, list, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';
import { ResumeEducation } from '../../records/resume.ts';

class TalentWorkHistory extends record('TalentWorkHistory', {
  id: int,
  user_id: int,
  company_name: text,
  hospital_level: int,
  category: int,
  section: text,
  job_name: text,
  job_start: text,
  job_end: text,
  job_end_on: int,
  job_content: text,
  title: text,
  title_start: text,
  title_end: text,
  title_end_on: int,
}) {}

/** Somebody who fits a job; the latest school and work come first. */
export class TalentListItem extends record('TalentListItem', {
  /** The resume's. */
  id: int,
  user_id: int,
  real_name: text,
  avatar: text,
  age: int,
  sex: int,
  description: text,
  education: int,
  identity_type: int,
  work_time: text,
  service_year: text,
  job_area_text: text,
  job_intention_text: text,
  job_salary: int,
  job_search_status: int,
  cat_status: int,
  perfection: int,
  education_list: list(ResumeEducation),
  job_history_list: list(TalentWorkHistory),
  active_time: text,
}) {}

/**
 * `total` is copied from here into the list's state, with 0 standing in when there is no data.
 */
class TalentListPage extends record('TalentListPage', {
  total: int,
  page: int,
  page_size: int,
  list: list(TalentListItem),
}) {}
export class TalentListResponse extends envelope('TalentListResponse', TalentListPage) {}

/** The choices that narrow a job's list; each takes several values. */
const talentChoices = ['salary', 'education', 'experience'] as const;

/** What one job's list asks for. Without a choice there is no restriction; as a sex, 0 is none either. */
export class TalentFilterQuery extends record('TalentFilterQuery', {
  salary: list(int),
  education: list(int),
  experience: list(int),
  sex: int,
  /** 1: the newest first. */
  new: int.or(0),
}) {
  /**
   * Builds the flat body for one page. Lists are joined by commas, so salaries 2 and 3 are sent as
   * "2,3".
   */
  toRequest(job_id: number, page: number): Record<string, string | number> {
    // A choice that is null or empty is still sent, as an empty text.
    const choices = talentChoices.map((choice) => [choice, this[choice]?.join(',') ?? '']);
    // Null as a sex is sent as 0, the same as no restriction.
    return { ...Object.fromEntries(choices), sex: this.sex ?? 0, new: this.new, page, page_size: 20, job_id };
  }

  /**
   * The number shown beside the filter button. Two salaries, one education and sex 2 make 4; the
   * order does not count, as it narrows nothing.
   */
  get chosenCount(): number {
    const count = talentChoices.reduce((sum, choice) => sum + (this[choice]?.length ?? 0), 0);
    // Both null and 0 are falsy, so neither adds to the count.
    return this.sex ? count + 1 : count;
  }
}

/** Of what was done between a candidate and a recruiter's job. */
const deed = {
  id: int,
  user_id: int,
  resume_id: int,
  job_id: int,
  job_title: text,
  company_id: int,
  company_user_id: int,
  readed: int,
  /** 0: new to the recruiter. */
  flashed: int,
};
/**
 * The candidate's side of an entry, spread into all three kinds below so that one card can draw
 * any of them.
 */
const person = {
  real_name: text,
  avatar: text,
  education: int,
  salary: int,
  service_year: text,
  job_intention: text,
  description: text,
  job_latest: text,
  resume_tags: list(text),
};
const dayOfDeed = { day: text, date: text };
const times = { created_at: text, updated_at: text };

/**
 * Has a second pair of marks beside those in `deed`. The tab of viewers takes its badge from
 * `flashed_company`, while the tab of favourites uses `flashed`.
 */
export class JobViewerItem extends record('JobViewerItem', {
  ...deed,
  readed_company: int,
  flashed_company: int,
  ...times,
  ...person,
  ...dayOfDeed,
}) {}

export class TalentFavouriteItem extends record('TalentFavouriteItem', {
  ...deed,
  ...person,
  ...dayOfDeed,
  ...times,
}) {}

export class ViewedResumeItem extends record('ViewedResumeItem', {
  ...deed,
  ...times,
  ...person,
  ...dayOfDeed,
}) {}

/**
 * One point of the chart: a day and how many looks it had.
 */
export class DailyCount extends record('DailyCount', { day: text, count: int }) {}

/**
 * The paging fields as they stand in a reply, not to be confused with the `paging` from the net
 * module that the list states use.
 */
const paging = { page: int, page_size: int, total: int };

/**
 * Alone among the three pages it carries daily counts beside its list.
 */
class WhoViewedMyJobsPage extends record('WhoViewedMyJobsPage', {
  list: list(JobViewerItem),
  stat: list(DailyCount),
  ...paging,
}) {}
class WhoFavouritedMyJobsPage extends record('WhoFavouritedMyJobsPage', {
  list: list(TalentFavouriteItem),
  ...paging,
}) {}
class ViewedResumesPage extends record('ViewedResumesPage', { list: list(ViewedResumeItem), ...paging }) {}

/**
 * The holders take the page out of `data` and allow for its being absent.
 */
export class WhoViewedMyJobsResponse extends envelope('WhoViewedMyJobsResponse', WhoViewedMyJobsPage) {}
export class WhoFavouritedMyJobsResponse extends envelope('WhoFavouritedMyJobsResponse', WhoFavouritedMyJobsPage) {}
export class ViewedResumesResponse extends envelope('ViewedResumesResponse', ViewedResumesPage) {}
