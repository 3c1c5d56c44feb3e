/*
 * Sends the candidate's side of a chat to the server and names the record that reads each reply.
 * Starting a greeting yields a conversation id, and sending a resume yields a message id. Requests
 * and invitations that came as messages are answered by their `msg_id`.
 */
import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import { ChatHistoryResponse } from './historyRecords.ts';
import {
  ChatDetailResponse,
  ChatJobResponse,
  ChatJobSelectResponse,
  GreetStartResponse,
  MessageIdResponse,
} from './records.ts';

/** What a candidate does in a chat; people are named by their user numbers. */
export const CandidateChatApi = {
  getChatDetail: (company_user_id: number) =>
    api.get('/v1/candidate/im/chat/detail', { company_user_id }, ChatDetailResponse),
  /** The conversation with a recruiter; no data when there is none. */
  getChatJob: (company_user_id: number) => api.get('/v1/candidate/im/chat/job', { company_user_id }, ChatJobResponse),
  // Comes grouped by day, as ChatHistoryResponse describes.
  getChatHistoryByDate: (page: number) => api.get('/v1/candidate/im/chat/history/date', { page }, ChatHistoryResponse),
  startGreeting: (company_user_id: number, job_id: number) =>
    api.post('/v1/candidate/im/greet/start', { company_user_id, job_id }, GreetStartResponse),
  // The field is called `user_id` here, not `company_user_id` as in the other calls.
  selectChatJobs: (user_id: number) => api.post('/v1/candidate/jobs/im/select', { user_id }, ChatJobSelectResponse),
  sendAttachmentResume: (company_user_id: number, attachment_id: number, job_id: number) =>
    api.post('/v1/candidate/resume/im/send', { company_user_id, attachment_id, job_id }, MessageIdResponse),
  // `attachment_id` is left out of the body when it is undefined or 0, since spreading either adds
  // no key. With 7 the body has three fields, without it two.
  respondResumeRequest: (msg_id: string, agree: boolean, attachment_id?: number) =>
    api.post(
      '/v1/candidate/resume/im/respond',
      { msg_id, agree, ...(attachment_id && { attachment_id }) },
      DynamicApiResponse,
    ),
  respondCastingInvite: (msg_id: string, agree: boolean) =>
    api.post('/v1/candidate/im/casting/respond', { msg_id, agree }, DynamicApiResponse),
  // Takes a numeric `id`, not a `msg_id`, and the answer lies in the path instead of an `agree`
  // flag.
  agreeInterview: (id: number) => api.post('/v3/doctor/interview/agree', { id }, DynamicApiResponse),
  refuseInterview: (id: number) => api.post('/v3/doctor/interview/refuse', { id }, DynamicApiResponse),
};
