/*
 * Describes what the job endpoints answer, as records whose fields each name their reader. Small
 * records for recruiter, application and favourite are gathered in JobDetail, and the response
 * classes wrap a payload in the common envelope. JobApi hands those response classes to its calls.
 */
import { bool, int, list, record, text } from '../../records/index.ts';
import {
  CompanyAddress,
  CompanyAlbumImage,
  EnterpriseDossier,
  JobCompanyBrief,
  JobListItem,
  JobListPage,
  JobRecord,
} from '../../records/jobs.ts';
import { envelope } from '../../records/replies.ts';

/** The recruiter who owns a job. */
export class JobHrBrief extends record('JobHrBrief', {
  id: int,
  real_name: text,
  post: text,
  avatar: text,
  active: text,
}) {}

/** One of the candidate's own applications to a job. */
export class JobCastingEntry extends record('JobCastingEntry', {
  id: int,
  job_id: int,
  job_title: text,
  attachment_id: int,
  company_id: int,
  company_user_id: int,
  exports: int,
  resume_id: int,
  user_id: int,
  tag: int,
  created_at: text,
  updated_at: text,
}) {}

export class JobFavourite extends record('JobFavourite', {
  id: int,
  user_id: int,
  job_id: int,
  company_id: int,
  company_user_id: int,
}) {}

/**
 * One reply carries everything about a job; company, recruiter and the candidate's own traces
 * stand beside `job`, not within it.
 */
export class JobDetail extends record('JobDetail', {
  job: JobRecord,
  address: CompanyAddress,
  company: JobCompanyBrief,
  album_list: list(CompanyAlbumImage),
  company_dossier: EnterpriseDossier,
  hr: JobHrBrief,
  /** Absent when the service can't tell; only an empty list means that the candidate has not applied. */
  casting: list(JobCastingEntry),
  collection: JobFavourite,
  mp_url: text,
}) {}

export class JobDetailResponse extends envelope('JobDetailResponse', JobDetail) {}

/**
 * The key `list` is the name in the reply, the call after it the imported reader.
 */
class NewJobsPage extends record('NewJobsPage', {
  page: int,
  total: int,
  page_size: int,
  has_intention: bool,
  list: list(JobListItem),
}) {}

export class NewJobsResponse extends envelope('NewJobsResponse', NewJobsPage) {}
/**
 * Takes the shared JobListPage, so a change to that record reaches this reply too.
 */
export class RecommendJobsResponse extends envelope('RecommendJobsResponse', JobListPage) {}
