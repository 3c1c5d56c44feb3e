import { int, list, real, record, text } from '../records/index.ts';
import { envelope } from '../records/replies.ts';
import { UserProfile } from '../subjects/account/records.ts';

/** Lists come whole with their first page. */
export const FIRST_PAGE = { page: 1 };

// The same interview travels with other keys in lists, on the candidate's page and in answers to a change.
const invitation = {
  id: int,
  origin: int,
  /** 1 on the spot, otherwise online. */
  type: int,
  online_channel: int,
  online_room: text,
  user_id: int,
  resume_id: int,
  real_name: text,
  avatar: text,
  attachment_id: int,
  company_id: int,
  job_id: int,
  job_title: text,
  logo: text,
  company_name: text,
  company_user_id: int,
  interview_time: text,
};
const shownTime = { interview_day: text, interview_hour: text };
const place = { contact_name: text, contact_tel: text, address: text, lon: real, lat: real };
const progress = { step: int, signed: int };
const signing = { sign_location: text, user_remark: text, signed_at: text };
const times = { response_at: text, created_at: text, updated_at: text };
const outcome = {
  ...signing,
  content: text,
  interview_result: text,
  feedback_status: int,
  feedback_status_label: text,
  feedback_tags: list(text),
  feedback_content: text,
  status: int,
  status_label: text,
  ...times,
};

export class InterviewRecord extends record('InterviewRecord', {
  ...invitation,
  ...shownTime,
  ...place,
  ...outcome,
}) {}

/** How far it has come is told to the candidate only. */
export class CandidateInterviewRecord extends record('InterviewRecord', {
  ...invitation,
  ...shownTime,
  ...place,
  ...progress,
  ...outcome,
}) {}

class ChangedInterviewRecord extends record('InterviewRecord', {
  ...invitation,
  interview_time_label: text,
  ...progress,
  ...place,
  content: text,
  feedback_tags: list(text),
  feedback_status: int,
  interview_result: text,
  feedback_content: text,
  status: int,
  status_label: text,
  ...signing,
  ...times,
}) {}
export class InterviewActionReply extends envelope('InterviewActionReply', ChangedInterviewRecord) {}

/** What an interview's status allows; any other status only shows its label. */
export const InterviewStatus = { invited: 1, accepted: 2, held: 3, signedIn: 5, renewable: 7 } as const;

/** Whether the employer was asked for the result, and has given it. */
export const FeedbackStatus = { none: 0, waiting: 1, given: 2 } as const;

export class InterviewDayGroup extends record('InterviewDayGroup', { day: text, list: list(InterviewRecord) }) {}

const pageOf = { total: int, page_size: int, page: int };
class InterviewDayPage extends record('InterviewDayPage', { ...pageOf, list: list(InterviewDayGroup) }) {
  /** Of all its days. */
  get interviews(): readonly InterviewRecord[] {
    return this.list?.flatMap(({ list }) => list ?? []) ?? [];
  }
}
export class InterviewDayPageReply extends envelope('InterviewDayPageReply', InterviewDayPage) {}
class InterviewFeedbackPage extends record('InterviewFeedbackPage', {
  ...pageOf,
  list: list(InterviewRecord),
}) {}
export class InterviewFeedbackPageReply extends envelope('InterviewFeedbackPageReply', InterviewFeedbackPage) {}

export class InterviewDetailData extends record('InterviewDetailData', {
  /** The candidate's account. */
  user: UserProfile,
  interview: InterviewRecord,
}) {}
export class InterviewDetailReply extends envelope('InterviewDetailReply', InterviewDetailData) {}

class InterviewRecruiter extends record('InterviewRecruiter', {
  id: int,
  real_name: text,
  post: text,
  avatar: text,
  mobile: text,
  email: text,
}) {}
class InterviewEmployer extends record('InterviewEmployer', {
  id: int,
  name: text,
  short_name: text,
  company_category: int,
  hospital_level: int,
  company_size: int,
  logo: text,
  benefit: list(text),
}) {}
export class CandidateInterviewDetail extends record('CandidateInterviewDetail', {
  hr: InterviewRecruiter,
  interview: CandidateInterviewRecord,
  company: InterviewEmployer,
}) {}
export class CandidateInterviewDetailReply extends envelope(
  'CandidateInterviewDetailReply',
  CandidateInterviewDetail,
) {}

export class InterviewStatsEntry extends record('InterviewStatsEntry', { count: int, feedback_status: int }) {}
export class InterviewStatsReply extends envelope('InterviewStatsReply', list(InterviewStatsEntry)) {}

/** Somebody whom an invited candidate can call. */
export class InterviewContact extends record('InterviewContact', {
  id: int,
  user_id: int,
  name: text,
  /** A phone number, or another way to reach the person. */
  contact: text,
  created_at: text,
  updated_at: text,
}) {}
export class InterviewContactsReply extends envelope('InterviewContactsReply', list(InterviewContact)) {}
