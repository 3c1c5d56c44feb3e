import { api } from '../../net/index.ts';
import {
  ChatHistoryResponse,
  EmployerChatHistoryJobsResponse,
  EmployerChatHistoryResponse,
  EmployerChatSearchResponse,
} from './records.ts';

interface HistoryFilter {
  /** 0 for all jobs. */
  job_id?: number;
  /** How many days back a chat may have begun; 0 for any time. */
  day?: number;
  /** 1 newest first, 2 oldest first. */
  sort?: number;
}

export const EmployerChatHistoryApi = {
  getChatHistoryByDate: (page: number, { job_id, day, sort }: HistoryFilter = {}) =>
    api.get('/v1/employer/im/chat/history/date', { page, job_id, day, sort }, EmployerChatHistoryResponse),
  searchChatHistory: (keywords: string) =>
    api.get('/v1/employer/im/chat/history/search', { keywords }, EmployerChatSearchResponse),
  getChatHistoryJobs: () => api.get('/v1/employer/im/chat/history/jobs', null, EmployerChatHistoryJobsResponse),
};

export const CandidateChatHistoryApi = {
  getChatHistoryByDate: (page: number) => api.get('/v1/candidate/im/chat/history/date', { page }, ChatHistoryResponse),
};
