/*
 * Describes what is sent and received for the recruiter's lists of people. The two query records
 * hold the chosen filters, and their toRequest turns them into a request body for a given page,
 * with lists and missing values in the form that is sent. The counting functions tell how many
 * filters are on. The replies are nested as envelope, page, day group and item, and the notifiers
 * flatten them into rows.
 */
import { int, list, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';
import { jobPay } from '../../records/salaryRange.ts';
import { TalentFavouriteItem } from '../talent/records.ts';

const paging = { total: int, page: int, page_size: int };

/** What narrows a list of people. As a sex, 0 is no restriction either. */
const choices = { keywords: text, education: list(int), sex: int };
type Choices = { readonly education: readonly number[] | null; readonly sex: number | null };

/**
 * Each chosen education counts for itself, and a sex other than 0 adds one: education [4, 5] with
 * sex 1 gives 3. A null or empty list and a null sex add nothing.
 */
export const countChoices = ({ education, sex }: Choices) => (education?.length ?? 0) + (sex ? 1 : 0);

/**
 * The two ends of the full age range. activeFilterCount measures a query against them, so moving
 * one changes which ranges count as a filter.
 */
export const YOUNGEST = 16;
export const OLDEST = 100;

/** Which of the received applications are asked for. */
export class ApplicationQuery extends record('ApplicationQuery', {
  ...choices,
  ageBegin: int,
  ageEnd: int,
  status: int,
  /** 0 for all jobs. */
  job_id: int.or(0),
  page: int.or(1),
  page_size: int.or(20),
}) {
  /**
   * The page comes from the caller and takes the place of the record's own `page`, so the held
   * query stays the same while the list goes on.
   */
  toRequest(page: number) {
    const { keywords, education, ageBegin, ageEnd, sex } = this;
    // The range is sent as one JSON text, so 25 and 32 become "[25,32]". If either end is null
    // this is false, and spreading false adds no key at all.
    const age = ageBegin !== null && ageEnd !== null && { age: JSON.stringify([ageBegin, ageEnd]) };
    // toJson has to be spread first, because the keys after it replace its values: education [4,
    // 3] goes out as "4,3", and null keywords as an empty text.
    return {
      ...(this.toJson() as Record<string, string | number | null>),
      keywords: keywords ?? '',
      education: education?.join(',') ?? '',
      sex: sex ?? 0,
      page,
      ...age,
    };
  }
}

/** How many filters are on; an age range that leaves nobody out is none. */
export function activeFilterCount(query: ApplicationQuery): number {
  // A missing end counts as the widest one, and both ends together make one filter. 18 to 100
  // counts as 1, and so does 25 to 32, while 16 to 100 counts as 0.
  const hasAge = (query.ageBegin ?? YOUNGEST) !== YOUNGEST || (query.ageEnd ?? OLDEST) !== OLDEST;
  return countChoices(query) + (hasAge ? 1 : 0);
}

/**
 * One received application. Its `id` is what a ResumeViewedEvent carries as castingId, and `age`
 * is text, so it has to be parsed before it is compared with a number.
 */
export class ApplicationItem extends record('ApplicationItem', {
  id: int,
  user_id: int,
  resume_id: int,
  attachment_id: int,
  real_name: text,
  avatar: text,
  age: text,
  education: int,
  salary: int,
  service_year: text,
  job_intention: text,
  description: text,
  job_latest: text,
  education_latest: text,
  job_id: int,
  job_title: text,
  company_id: int,
  company_user_id: int,
  resume_tags: list(text),
  /** 0: nobody has read it yet. */
  status: int,
  tag: int,
  exports: int,
  day: text,
  date: text,
  suite_time: text,
  create_time: text,
}) {}

/**
 * One day with its applications. The same day can go on in the next page, so a group isn't
 * necessarily the whole day.
 */
class ApplicationDateGroup extends record('ApplicationDateGroup', { list: list(ApplicationItem), date: text }) {}
class ApplicationListPage extends record('ApplicationListPage', {
  list: list(ApplicationDateGroup),
  ...paging,
}) {}
export class ApplicationListResponse extends envelope('ApplicationListResponse', ApplicationListPage) {}

/** One of the recruiter's jobs, to ask for its applications. */
export class ApplicationJob extends record('ApplicationJob', { id: int, title: text, ...jobPay, status: int }) {}
export class ApplicationJobsResult extends envelope('ApplicationJobsResult', list(ApplicationJob)) {}

/** Which of the unlocked resumes are asked for. */
export class DownloadedResumeQuery extends record('DownloadedResumeQuery', {
  ...choices,
  page: int.or(1),
  page_size: int.or(20),
}) {
  /**
   * Names its keys one by one instead of spreading toJson. A filter that is added to the record
   * must be added here too, or it won't reach the server.
   */
  toRequest(page: number) {
    const { keywords, education, sex, page_size } = this;
    return { keywords: keywords ?? '', education: education?.join(',') ?? '', sex, page, page_size };
  }
}

/**
 * This query has no age range, so the shared choices are all there is to count; keywords aren't
 * counted either.
 */
export const downloadedFilterCount = (query: DownloadedResumeQuery): number => countChoices(query);

export class DownloadedResumeItem extends record('DownloadedResumeItem', {
  id: int,
  user_id: int,
  resume_id: int,
  real_name: text,
  avatar: text,
  age: text,
  sex: int,
  education: int,
  salary: int,
  service_year: text,
  job_intention: text,
  description: text,
  job_latest: text,
  education_latest: text,
  resume_tags: list(text),
  day: text,
  date: text,
  create_time: text,
}) {}

class DownloadedResumeGroup extends record('DownloadedResumeGroup', {
  list: list(DownloadedResumeItem),
  date: text,
}) {}
class DownloadedResumeListPage extends record('DownloadedResumeListPage', {
  list: list(DownloadedResumeGroup),
  ...paging,
}) {}
export class DownloadedResumeListResponse extends envelope('DownloadedResumeListResponse', DownloadedResumeListPage) {}

/** Whoever the company keeps travels like somebody who keeps one of its jobs. */
class FavouriteResumeGroup extends record('FavouriteResumeGroup', {
  list: list(TalentFavouriteItem),
  date: text,
}) {}
/**
 * Its items are TalentFavouriteItem records, so a change to that type reaches this list as well.
 */
class FavouriteResumesPage extends record('FavouriteResumesPage', {
  list: list(FavouriteResumeGroup),
  ...paging,
}) {}
export class FavouriteResumesResponse extends envelope('FavouriteResumesResponse', FavouriteResumesPage) {}
