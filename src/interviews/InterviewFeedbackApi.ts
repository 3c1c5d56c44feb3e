import { api } from '../net/index.ts';
import { FIRST_PAGE, InterviewFeedbackPageReply } from './records.ts';

/** For both roles: the service tells by the sign-in whose interviews are meant. */
export const InterviewFeedbackApi = {
  waitList: () => api.post('/v3/doctor/interview/feedback/wait_list', FIRST_PAGE, InterviewFeedbackPageReply),
  doneList: () => api.post('/v3/doctor/interview/feedback/done_list', FIRST_PAGE, InterviewFeedbackPageReply),
};
