/*
 * Pairs two requests about applications with the records that describe their replies: a POST for
 * the list by day, a GET without parameters for the jobs.
 */
import { api } from '../../net/index.ts';
import { ApplicationJobsResult, ApplicationListResponse } from './records.ts';

/** What candidates sent to the recruiter's jobs. */
export const ApplicationApi = {
  byDate: (body: Record<string, string | number | null>) =>
    api.post('/v3/company/casting/date', body, ApplicationListResponse),
  jobs: () => api.get('/v3/company/casting/jobs', null, ApplicationJobsResult),
};
