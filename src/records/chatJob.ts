import { envelope } from './account.ts';
import { int, text } from './fields.ts';
import { record } from './record.ts';

/** The conversation between a candidate and a recruiter, and the job that it is about. */
export class ChatJobInfo extends record('ChatJobInfo', { job_id: int, conv_id: text }) {}
export class ChatJobResponse extends envelope('ChatJobResponse', ChatJobInfo) {}
