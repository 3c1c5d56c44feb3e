import { int, list, record, text } from '../../records/index.ts';
import { recordedJob } from '../../records/recordedJob.ts';
import { envelope } from '../../records/replies.ts';

/** Somebody whom the recruiter has talked to. */
export class EmployerChatHistoryItem extends record('EmployerChatHistoryItem', {
  id: int,
  user_id: int,
  resume_id: int,
  job_id: int,
  job_title: text,
  company_id: int,
  company_user_id: int,
  real_name: text,
  avatar: text,
  education: int,
  salary: int,
  service_year: text,
  job_intention: text,
  description: text,
  job_latest: text,
  resume_tags: list(text),
  day: text,
  date: text,
  created_at: text,
  updated_at: text,
}) {}

/** Whose chats began on one day. */
class EmployerChatHistoryDay extends record('EmployerChatHistoryDay', {
  list: list(EmployerChatHistoryItem),
  date: text,
}) {}

/** Counts in days, not in people. */
class EmployerChatHistoryPage extends record('EmployerChatHistoryPage', {
  list: list(EmployerChatHistoryDay),
  page: int,
  page_size: int,
  total: int,
}) {}
export class EmployerChatHistoryResponse extends envelope('EmployerChatHistoryResponse', EmployerChatHistoryPage) {}

export class EmployerChatSearchItem extends record('EmployerChatSearchItem', {
  id: int,
  user_id: int,
  avatar: text,
  real_name: text,
  resume_id: int,
  job_id: int,
  job_title: text,
  company_user_id: int,
  /** Where the person has worked. */
  company_name: list(text),
  created_at: text,
  updated_at: text,
}) {}

/** People found by their name, and those found by where they have worked. */
export class EmployerChatSearchResult extends record('EmployerChatSearchResult', {
  name: list(EmployerChatSearchItem),
  company: list(EmployerChatSearchItem),
  page: int,
  page_size: int,
  total: int,
}) {}
export class EmployerChatSearchResponse extends envelope('EmployerChatSearchResponse', EmployerChatSearchResult) {}

/** A job that chats were about. */
export class ChatHistoryJobOption extends record('ChatHistoryJobOption', { id: int, title: text, salary: int }) {}
export class EmployerChatHistoryJobsResponse extends record('EmployerChatHistoryJobsResponse', {
  status: int,
  data: list(ChatHistoryJobOption),
  msg: text,
}) {}

/** A job whose recruiter the candidate has talked to. */
export class ChatHistoryItem extends record('ChatHistoryItem', {
  id: int,
  user_id: int,
  job_id: int,
  company_id: int,
  company_user_id: int,
  ...recordedJob,
}) {}

class ChatHistoryDay extends record('ChatHistoryDay', { date: text, list: list(ChatHistoryItem) }) {}
class ChatHistoryPage extends record('ChatHistoryPage', {
  list: list(ChatHistoryDay),
  page: int,
  page_size: int,
  total: int,
}) {}
export class ChatHistoryResponse extends envelope('ChatHistoryResponse', ChatHistoryPage) {}
