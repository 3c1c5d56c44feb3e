/*
 * Sends the recruiter's side of a chat to the server: details, greetings, invitations, resume
 * requests and the history. The calls mirror CandidateChatApi and share several of its reply
 * records, but name the other person by the candidate's user number. The history can be read by
 * page with a filter, or searched by keywords.
 */
import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import {
  EmployerChatHistoryJobsResponse,
  EmployerChatHistoryResponse,
  EmployerChatSearchResponse,
} from './historyRecords.ts';
import {
  ChatCastingInfoResponse,
  ChatDetailResponse,
  ChatJobResponse,
  GreetStartResponse,
  MessageIdResponse,
} from './records.ts';

interface HistoryFilter {
  /** 0 for all jobs. */
  job_id?: number;
  /** How many days back a chat may have begun; 0 for any time. */
  day?: number;
  /** 1 newest first, 2 oldest first. */
  sort?: number;
}

/** What a recruiter does in a chat. */
export const EmployerChatApi = {
  getChatDetail: (doctor_user_id: number) =>
    api.get('/v1/employer/im/chat/detail', { doctor_user_id }, ChatDetailResponse),
  /** The conversation with a candidate; no data when there is none. */
  chatJob: (doctor_user_id: number) => api.get('/v1/employer/im/chat/job', { doctor_user_id }, ChatJobResponse),
  startGreeting: (doctor_user_id: number, job_id: number) =>
    api.post('/v1/employer/im/greet/start', { doctor_user_id, job_id }, GreetStartResponse),
  // Posts to the path that `chatJob` reads from, so the method alone tells a change from a look.
  switchChatJob: (user_id: number, job_id: number) =>
    api.post('/v1/employer/im/chat/job', { user_id, job_id }, DynamicApiResponse),
  // Takes the job first and the candidate second, the reverse of `startGreeting` and
  // `requestResume`. Both are numbers, so the type checker doesn't notice a swap.
  getCastingInfo: (job_id: number, doctor_user_id: number) =>
    api.get('/v1/employer/im/chat/casting/info', { job_id, doctor_user_id }, ChatCastingInfoResponse),
  sendCastingInvite: (user_id: number, job_id: number) =>
    api.post('/v1/employer/im/casting/invite', { user_id, job_id }, MessageIdResponse),
  requestResume: (doctor_user_id: number, job_id: number) =>
    api.post('/v1/employer/resume/im/request', { doctor_user_id, job_id }, MessageIdResponse),

  // The empty default lets a caller give just the page; the three filter fields are then
  // undefined.
  getChatHistoryByDate: (page: number, { job_id, day, sort }: HistoryFilter = {}) =>
    api.get('/v1/employer/im/chat/history/date', { page, job_id, day, sort }, EmployerChatHistoryResponse),
  searchChatHistory: (keywords: string) =>
    api.get('/v1/employer/im/chat/history/search', { keywords }, EmployerChatSearchResponse),
  getChatHistoryJobs: () => api.get('/v1/employer/im/chat/history/jobs', null, EmployerChatHistoryJobsResponse),
};
