import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import {
  ChatCastingInfoResponse,
  ChatDetailResponse,
  ChatJobSelectResponse,
  GreetStartResponse,
  MessageIdResponse,
} from './records.ts';

/** What a candidate does in a chat; people are named by their user numbers. */
export const CandidateChatApi = {
  getChatDetail: (company_user_id: number) =>
    api.get('/v1/candidate/im/chat/detail', { company_user_id }, ChatDetailResponse),
  startGreeting: (company_user_id: number, job_id: number) =>
    api.post('/v1/candidate/im/greet/start', { company_user_id, job_id }, GreetStartResponse),
  selectChatJobs: (user_id: number) => api.post('/v1/candidate/jobs/im/select', { user_id }, ChatJobSelectResponse),
  sendAttachmentResume: (company_user_id: number, attachment_id: number, job_id: number) =>
    api.post('/v1/candidate/resume/im/send', { company_user_id, attachment_id, job_id }, MessageIdResponse),
  respondResumeRequest: (msg_id: string, agree: boolean, attachment_id?: number) =>
    api.post(
      '/v1/candidate/resume/im/respond',
      { msg_id, agree, ...(attachment_id && { attachment_id }) },
      DynamicApiResponse,
    ),
  respondCastingInvite: (msg_id: string, agree: boolean) =>
    api.post('/v1/candidate/im/casting/respond', { msg_id, agree }, DynamicApiResponse),
  agreeInterview: (id: number) => api.post('/v3/doctor/interview/agree', { id }, DynamicApiResponse),
  refuseInterview: (id: number) => api.post('/v3/doctor/interview/refuse', { id }, DynamicApiResponse),
};

/** What a recruiter does in a chat. */
export const EmployerChatApi = {
  getChatDetail: (doctor_user_id: number) =>
    api.get('/v1/employer/im/chat/detail', { doctor_user_id }, ChatDetailResponse),
  startGreeting: (doctor_user_id: number, job_id: number) =>
    api.post('/v1/employer/im/greet/start', { doctor_user_id, job_id }, GreetStartResponse),
  switchChatJob: (user_id: number, job_id: number) =>
    api.post('/v1/employer/im/chat/job', { user_id, job_id }, DynamicApiResponse),
  getCastingInfo: (job_id: number, doctor_user_id: number) =>
    api.get('/v1/employer/im/chat/casting/info', { job_id, doctor_user_id }, ChatCastingInfoResponse),
  sendCastingInvite: (user_id: number, job_id: number) =>
    api.post('/v1/employer/im/casting/invite', { user_id, job_id }, MessageIdResponse),
  requestResume: (doctor_user_id: number, job_id: number) =>
    api.post('/v1/employer/resume/im/request', { doctor_user_id, job_id }, MessageIdResponse),
};
