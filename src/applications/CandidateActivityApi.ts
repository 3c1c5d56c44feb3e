import { api } from '../net/index.ts';
import { SavedJobsPageResponse } from '../subjects/applications/records.ts';
import { InterestedCompaniesResponse, ViewedMeResponse } from './records.ts';

/** Who and what the candidate met: jobs they looked at, employers that keep or looked at their resume. */
export const CandidateActivityApi = {
  viewedJobsByDate: (page: number) => api.post('/v3/history/doctor/view_job/date', { page }, SavedJobsPageResponse),
  interestedCompanies: () =>
    api.post('/v3/collection/doctor/collect_me/index', { page: 1 }, InterestedCompaniesResponse),
  viewedMe: () => api.post('/v3/history/doctor/view_me/index', { page: 1 }, ViewedMeResponse),
};
