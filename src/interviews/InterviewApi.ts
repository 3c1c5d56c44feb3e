import { api } from '../net/index.ts';
import {
  CandidateInterviewDetailReply,
  InterviewActionReply,
  InterviewContactsReply,
  InterviewDayPageReply,
  InterviewDetailReply,
  InterviewFeedbackPageReply,
  InterviewStatsReply,
} from './records.ts';

/** Lists come whole with their first page. */
const FIRST_PAGE = { page: 1 };

export interface Invitation {
  job_id: number;
  resume_id: number;
  address: string;
  contact_name: string | null;
  contact_tel: string | null;
  /** Local time without a zone. */
  interview_time: string;
  content: string;
}

export const EmployerInterviewApi = {
  create: (invitation: Invitation) => api.post('/v3/company/interview/create', invitation, InterviewActionReply),
  update: (id: number, invitation: Invitation) =>
    api.put(`/v3/company/interview/${id}`, invitation, InterviewActionReply),
  cancel: (id: number) => api.post('/v3/company/interview/cancel', { id }, InterviewActionReply),
  detail: (id: number) => api.get(`/v3/company/interview/${id}`, null, InterviewDetailReply),
  byDate: () => api.post('/v3/company/interview/date', FIRST_PAGE, InterviewDayPageReply),
  history: () => api.post('/v3/company/interview/history', FIRST_PAGE, InterviewDayPageReply),
  stats: () => api.get('/v3/company/interview/stats', null, InterviewStatsReply),
};

/** For both roles: the service tells by the sign-in whose interviews are meant. */
export const InterviewFeedbackApi = {
  waitList: () => api.post('/v3/doctor/interview/feedback/wait_list', FIRST_PAGE, InterviewFeedbackPageReply),
  doneList: () => api.post('/v3/doctor/interview/feedback/done_list', FIRST_PAGE, InterviewFeedbackPageReply),
};

export const CandidateInterviewApi = {
  accept: (id: number) => api.post('/v3/doctor/interview/agree', { id }, InterviewActionReply),
  decline: (id: number) => api.post('/v3/doctor/interview/refuse', { id }, InterviewActionReply),
  signIn: (id: number) => api.post('/v3/doctor/interview/sign', { id }, InterviewActionReply),
  requestFeedback: (id: number) => api.post('/v3/doctor/interview/feedback_request', { id }, InterviewActionReply),
  detail: (id: number) => api.post('/v3/doctor/interview/detail', { id }, CandidateInterviewDetailReply),
  byDate: () => api.post('/v3/doctor/interview/date', FIRST_PAGE, InterviewDayPageReply),
  history: () => api.post('/v3/doctor/interview/history', FIRST_PAGE, InterviewDayPageReply),
  stats: () => api.get('/v3/doctor/interview/stats', null, InterviewStatsReply),
};

type Entry = { name: string; contact: string };

export const InterviewContactApi = {
  list: () => api.get('/v3/company/interview_contacts', null, InterviewContactsReply),
  create: (contact: Entry) => api.post('/v3/company/interview_contacts', contact, InterviewContactsReply),
  update: (id: number, contact: Entry) =>
    api.put(`/v3/company/interview_contacts/${id}`, contact, InterviewContactsReply),
  remove: (id: number) => api.delete(`/v3/company/interview_contacts/${id}`, null, InterviewContactsReply),
};
