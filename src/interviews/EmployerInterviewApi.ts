import { api } from '../net/index.ts';
import {
  FIRST_PAGE,
  InterviewActionReply,
  InterviewDayPageReply,
  InterviewDetailReply,
  InterviewStatsReply,
} from './records.ts';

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
