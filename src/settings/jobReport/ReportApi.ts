/*
 * Posts a job report and reads the reply as a DynamicApiResponse.
 */
import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';

export const ReportApi = {
  createJobFeedback: (report: object) => api.post('/v1/candidate/job/feedback', report, DynamicApiResponse),
};
