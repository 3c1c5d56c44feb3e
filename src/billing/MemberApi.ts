/*
 * Reads the candidate's membership overview, assets, credits and usage, naming for each the record
 * its reply is read into. Credits and usage come in pages of 20; the other two take no parameters.
 */
import { api } from '../net/index.ts';
import { MemberAssetsResponse, MemberCreditsResponse, MemberUsageResponse } from './memberRecords.ts';
import { MemberOverviewResponse } from './membership/centreRecords.ts';

/** What the candidate owns and has used. */
export const MemberApi = {
  getOverview: () => api.get('/v1/candidate/member/overview', null, MemberOverviewResponse),
  getAssets: () => api.get('/v1/candidate/member/assets', null, MemberAssetsResponse),
  getCredits: (page: number) => api.get('/v1/candidate/member/credits', { page, page_size: 20 }, MemberCreditsResponse),
  getUsage: (page: number) => api.get('/v1/candidate/member/usage', { page, page_size: 20 }, MemberUsageResponse),
};
