/*
 * Describes the reply that a recruiter gets for one resume, from ResumeViewResponse down to single
 * entries, and the reply to keeping a resume. ResumeViewData ties together the resume, what the
 * candidate has sent, the company's standing, the purchase and the contact. Its two getters turn
 * raw fields into the answers that the actions need. Numbers are mostly read with jsonInt and
 * jsonReal, which accept a number written as text, while a wrongly typed text makes the whole
 * reading fail.
 */
import { anything, int, jsonInt, jsonReal, list, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';
import { ResumeAward } from '../../records/resume.ts';
import { CompanyCertification } from '../../subjects/company/records.ts';

// A candidate's resume as a recruiter gets it: with its codes in words, and the company's own dealings with it.

const own = { id: jsonInt, user_id: jsonInt };
/**
 * Both ends are plain text. The sections join them for display and don't calculate with them.
 */
const period = { start_time: text, end_time: text };
/**
 * For the records whose times arrive as text. ResumeViewThesis declares the same two names as
 * numbers, so it can't spread this.
 */
const times = { created_at: text, updated_at: text };

/**
 * `education` is already in words here, unlike the numeric code of the same name in the list
 * items.
 */
export class ResumeViewEducation extends record('ResumeViewEducation', {
  ...own,
  school: text,
  profess: text,
  education: text,
  upgrading: jsonInt,
  education_type: text,
  training_type: text,
  diploma: text,
  mentor: text,
  research: text,
  ...period,
}) {}

/**
 * The job's period and the period of the title held in it are separate: start_time and end_time
 * belong to the first, title_start and title_end to the second.
 */
export class ResumeViewWork extends record('ResumeViewWork', {
  ...own,
  company_name: text,
  hospital_level: jsonInt,
  category: jsonInt,
  department: text,
  job_name: text,
  ...period,
  job_end_on: jsonInt,
  job_content: text,
  title: text,
  title_start: text,
  title_end: text,
  title_end_on: anything,
}) {}

/**
 * `factor` is a real number that may come as text, so "3.2" is read as 3.2. It can be null, which
 * the display checks before comparing.
 */
export class ResumeViewThesis extends record('ResumeViewThesis', {
  ...own,
  journal: text,
  title: text,
  content: text,
  author_order: text,
  is_first_author: jsonInt,
  /** How much the journal is quoted. */
  factor: jsonReal,
  issue_time: jsonInt,
  created_at: jsonInt,
  updated_at: jsonInt,
}) {}

class ResumeViewResearch extends record('ResumeViewResearch', {
  ...own,
  title: text,
  content: text,
  level: text,
  role: text,
  ...times,
}) {}

/**
 * Spreads `own` but no times, unlike the research entries above.
 */
class ResumeViewPatent extends record('ResumeViewPatent', { ...own, type: text, title: text, content: text }) {}

/**
 * A list that is absent from the reply becomes null and not an empty array, so readers need `?.`
 * or a fallback. An age such as "35" is read as 35, and one that isn't a number becomes null
 * without failing the rest.
 */
export class ResumeViewResume extends record('ResumeViewResume', {
  ...own,
  avatar: text,
  real_name: text,
  age: jsonInt,
  sex: jsonInt,
  birth: text,
  education_label: text,
  service_year: text,
  /** How the resume file is called once it is on the phone. */
  download_file_name: text,
  job_salary: text,
  description: text,
  area: text,
  registration: text,
  native: text,
  job_intention_text: text,
  job_area_text: text,
  job_industry: text,
  job_search_status: text,
  language_cert: text,
  training_cert: text,
  job_cert: text,
  job_title_cert: text,
  meeting: text,
  professional: text,
  education_list: list(ResumeViewEducation),
  job_history_list: list(ResumeViewWork),
  award_list: list(ResumeAward),
  patent_list: list(ResumeViewPatent),
  research_list: list(ResumeViewResearch),
  thesis_list: list(ResumeViewThesis),
  refresh_time: text,
  updated_at: text,
  price: jsonInt,
}) {}

/**
 * The application itself. It sits one level down, inside CastingAttachmentData, which is why
 * callers write casting.casting.
 */
class ResumeViewCasting extends record('ResumeViewCasting', {
  id: jsonInt,
  resume_id: jsonInt,
  user_id: jsonInt,
  attachment_id: jsonInt,
  job_id: jsonInt,
  job_title: text,
  company_id: jsonInt,
  company_user_id: jsonInt,
  tag: jsonInt,
  exports: jsonInt,
  status: jsonInt,
  read_time: text,
  suite_time: text,
  ...times,
}) {}

/**
 * Its two times are called create_time and update_time, so the shared `times` doesn't fit. The
 * resume page offers the file if file_path isn't empty.
 */
class CastingAttachment extends record('CastingAttachment', {
  ...own,
  file_origin_name: text,
  file_name: text,
  file_type: text,
  file_size: text,
  file_path: text,
  status: jsonInt,
  create_time: text,
  update_time: text,
}) {}

/** What the candidate has sent; the file can be there without an application. */
class CastingAttachmentData extends record('CastingAttachmentData', {
  casting: ResumeViewCasting,
  attachment: CastingAttachment,
  msg: text,
}) {}

class CompanyVipRecord extends record('CompanyVipRecord', {
  ...own,
  vip_type: jsonInt,
  vip_endtime: text,
  vip_expired: jsonInt,
  resume: jsonInt,
  ...times,
}) {}

/**
 * Its presence in ResumeViewData is what counts as a purchase; isReceived looks at no field of it.
 */
export class ResumeDownloadRecord extends record('ResumeDownloadRecord', {
  id: jsonInt,
  company_id: jsonInt,
  user_id: jsonInt,
  resume_id: jsonInt,
  ...times,
}) {}

/**
 * The whole record is null until the company may see it, so its absence and not an empty mobile
 * says that the resume is still locked.
 */
export class ResumeContact extends record('ResumeContact', { mobile: text, email: text }) {}

/**
 * All names, times and labels come as ready text, next to the numeric codes for origin, type and
 * status.
 */
class ResumeViewInterview extends record('ResumeViewInterview', {
  id: jsonInt,
  origin: jsonInt,
  type: jsonInt,
  online_channel: jsonInt,
  online_room: text,
  user_id: jsonInt,
  resume_id: jsonInt,
  real_name: text,
  avatar: text,
  attachment_id: jsonInt,
  job_id: jsonInt,
  job_title: text,
  company_id: jsonInt,
  company_user_id: jsonInt,
  company_name: text,
  interview_time: text,
  interview_day: text,
  interview_hour: text,
  contact_name: text,
  contact_tel: text,
  address: text,
  lon: jsonReal,
  lat: jsonReal,
  content: text,
  interview_result: text,
  feedback_status: jsonInt,
  feedback_status_label: text,
  feedback_tags: list(text),
  feedback_content: text,
  status: jsonInt,
  status_label: text,
  response_at: text,
  ...times,
}) {}

/**
 * The parts are independent and each can be null. A resume that was neither sent nor paid for has
 * no casting, download or contact, while a sent one can have a casting and a contact and still no
 * download.
 */
export class ResumeViewData extends record('ResumeViewData', {
  resume: ResumeViewResume,
  casting: CastingAttachmentData,
  company_vip: CompanyVipRecord,
  /** Without it the company can read, and do nothing else. */
  company_auth: CompanyCertification,
  is_collection: jsonInt,
  download: ResumeDownloadRecord,
  contact: ResumeContact,
  interview: ResumeViewInterview,
  download_file_name: text,
}) {
  get isFavourite(): boolean {
    // 1 is the sole value that counts as kept. 0 and null both give false, so toggleCollect then
    // collects.
    return this.is_collection === 1;
  }

  /** The candidate has sent it, or the company has paid for it: nobody pays again. */
  get isReceived(): boolean {
    // The outer casting alone proves nothing, since it can hold just a file. An application inside
    // it or a purchase record is enough: a null casting with a download gives true, and an outer
    // casting with neither gives false.
    return Boolean(this.casting?.casting || this.download);
  }
}

/**
 * Written out by hand and not built with envelope, so that status goes through jsonInt.
 */
export class ResumeViewResponse extends record('ResumeViewResponse', {
  status: jsonInt,
  data: ResumeViewData,
  msg: text,
}) {}

/**
 * Uses plain int fields, unlike the records of the resume itself.
 */
class ResumeCollectRecord extends record('ResumeCollectRecord', {
  id: int,
  user_id: int,
  resume_id: int,
  company_id: int,
  company_user_id: int,
}) {}
export class ResumeCollectResponse extends envelope('ResumeCollectResponse', ResumeCollectRecord) {}
