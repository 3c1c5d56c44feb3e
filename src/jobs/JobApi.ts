import { api } from '../net/index.ts';
import { JobSearchResponse } from '../records/jobs.ts';
import { JobDetailResponse } from './records.ts';

type Request = Record<string, string | number | null>;

export const JobApi = {
  searchJobs: (filter: Request) => api.post('/v1/candidate/jobs/search', filter, JobSearchResponse),
  /** Also for guests. */
  recommendedJobs: (filter: Request) => api.get('/v3/jobs', filter, JobSearchResponse),
  getJobDetail: (jobId: number) => api.get(`/v3/jobs/${jobId}`, null, JobDetailResponse),
};
