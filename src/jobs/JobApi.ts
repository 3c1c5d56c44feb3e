import { api } from '../net/index.ts';
import { JobSearchResponse } from '../records/jobs.ts';
import { TextDataResponse } from '../records/replies.ts';
import { JobDetailResponse } from './records.ts';

type Request = Record<string, string | number | null>;

export const JobApi = {
  searchJobs: (filter: Request) => api.post('/v1/candidate/jobs/search', filter, JobSearchResponse),
  /** Also for guests. */
  recommendedJobs: (filter: Request) => api.get('/v3/jobs', filter, JobSearchResponse),
  getJobDetail: (jobId: number) => api.get(`/v3/jobs/${jobId}`, null, JobDetailResponse),
  /** The address of a picture of the code that leads to the job. */
  getJobQrCode: (id: number | null) => api.post('/v3/jobs/qrcode', { id }, TextDataResponse),
};
