import { api } from '../../net/index.ts';
import { ViewedResumesResponse, WhoFavouritedMyJobsResponse, WhoViewedMyJobsResponse } from './records.ts';

/** Who looked at the company's jobs or keeps them, and whose resumes were looked at. */
export const TalentRecordsApi = {
  whoViewedMyJobs: (page: number) => api.post('/v3/history/company/view_me/index', { page }, WhoViewedMyJobsResponse),
  whoFavouritedMyJobs: (page: number) =>
    api.post('/v3/collection/company/collect_me/index', { page }, WhoFavouritedMyJobsResponse),
  viewedResumes: (page: number) => api.post('/v3/history/company/view_resume/index', { page }, ViewedResumesResponse),
};
