import { api } from '../../net/index.ts';
import { JobSearchResponse } from '../../records/jobs.ts';
import { TextDataResponse } from '../../records/replies.ts';
import { JobDetailResponse, NewJobsResponse, RecommendJobsResponse } from './records.ts';

type Request = Record<string, string | number | null>;

/** Jobs as candidates and guests find them. */
export const JobApi = {
  searchJobs: (filter: Request) => api.post('/v1/candidate/jobs/search', filter, JobSearchResponse),
  /** Also for guests. */
  recommendedJobs: (filter: Request) => api.get('/v3/jobs', filter, JobSearchResponse),
  /** Those that came lately and fit the job intention. */
  newJobs: (page: number) => api.post('/v1/candidate/new_jobs', { page }, NewJobsResponse),
  /** They go on below lists that have only one page of their own. */
  recommendJobsIndex: (page: number) => api.post('/v3/doctor/recommend_jobs/index', { page }, RecommendJobsResponse),
  getJobDetail: (jobId: number) => api.get(`/v3/jobs/${jobId}`, null, JobDetailResponse),
  /** The address of a picture of the code that leads to the job. */
  getJobQrCode: (id: number | null) => api.post('/v3/jobs/qrcode', { id }, TextDataResponse),
};
