/*
 * Describes the replies that both sides of a chat receive. A detail reply joins the job, the
 * candidate's resume and the address, while the smaller results carry the ids that later calls
 * need. Salary, education and experience are texts on the job card, whereas the recruiter's
 * history records hold salary and education as numbers, so the two can't share formatting.
 */
import { bool, int, list, record, text } from '../../records/index.ts';
import { CompanyAddress } from '../../records/jobs.ts';
import { envelope } from '../../records/replies.ts';

/** The job that a chat is about. */
export class ChatJobCard extends record('ChatJobCard', {
  job_id: int,
  job_title: text,
  company_name: text,
  hospital_level: text,
  company_size: text,
  city_name: text,
  area_name: text,
  salary: text,
  education: text,
  experience: text,
  job_desc: text,
  hr_name: text,
  hr_avatar: text,
  hr_post: text,
}) {}

/** The candidate of a chat. */
class ChatResumeCard extends record('ChatResumeCard', {
  id: int,
  user_id: int,
  real_name: text,
  sex: text,
  avatar: text,
  age: text,
  job_intention: text,
  job_salary: text,
  education: text,
  service_year: text,
  job_search_status: text,
  education_latest: text,
  job_latest: text,
}) {}

/**
 * Both chat APIs read their detail with it, so a changed field affects the candidate's and the
 * recruiter's view.
 */
class ChatDetail extends record('ChatDetail', {
  job: ChatJobCard,
  resume: ChatResumeCard,
  address: CompanyAddress,
}) {}
export class ChatDetailResponse extends envelope('ChatDetailResponse', ChatDetail) {}

/**
 * `is_new` and `greet_sent` are separate flags: one doesn't stand for the other.
 */
class GreetStartResult extends record('GreetStartResult', { conv_id: text, is_new: bool, greet_sent: bool }) {}
export class GreetStartResponse extends envelope('GreetStartResponse', GreetStartResult) {}

/**
 * `msg_id` is text, the type that the candidate's `respond` calls expect.
 */
class MessageIdResult extends record('MessageIdResult', { msg_id: text }) {}
export class MessageIdResponse extends envelope('MessageIdResponse', MessageIdResult) {}

/** What an interview invitation starts from. */
class ChatCastingInfo extends record('ChatCastingInfo', {
  address: text,
  addressId: int,
  resumeId: int,
  castingId: int,
  jobId: int,
  jobName: text,
  contactName: text,
  contactTel: text,
}) {}
/**
 * The record inside has camel-case keys such as `addressId`, unlike the snake case of the other
 * records here.
 */
export class ChatCastingInfoResponse extends envelope('ChatCastingInfoResponse', ChatCastingInfo) {}

/** One of a recruiter's jobs, for choosing what a chat is about. */
class ChatJobSelectItem extends record('ChatJobSelectItem', {
  job_id: int,
  title: text,
  education: text,
  salary: text,
  experience: text,
}) {}

/**
 * `list` is the one field with a fallback, the empty list.
 */
class ChatJobSelectPage extends record('ChatJobSelectPage', {
  total: int,
  list: list(ChatJobSelectItem).or([]),
  page: int,
  page_size: int,
}) {}
export class ChatJobSelectResponse extends envelope('ChatJobSelectResponse', ChatJobSelectPage) {}

/** The conversation between a candidate and a recruiter, and the job that it is about. */
export class ChatJobInfo extends record('ChatJobInfo', { job_id: int, conv_id: text }) {}
export class ChatJobResponse extends envelope('ChatJobResponse', ChatJobInfo) {}
