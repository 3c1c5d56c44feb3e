import { api } from '../net/index.ts';
import {
  CandidateInterviewDetailReply,
  FIRST_PAGE,
  InterviewActionReply,
  InterviewDayPageReply,
  InterviewStatsReply,
} from './records.ts';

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
