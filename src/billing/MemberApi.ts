import { api } from '../net/index.ts';
import { MemberAssetsResponse, MemberCreditsResponse, MemberUsageResponse } from './memberRecords.ts';

/** What the candidate owns and has used. */
export const MemberApi = {
  getAssets: () => api.get('/v1/candidate/member/assets', null, MemberAssetsResponse),
  getCredits: (page: number) => api.get('/v1/candidate/member/credits', { page, page_size: 20 }, MemberCreditsResponse),
  getUsage: (page: number) => api.get('/v1/candidate/member/usage', { page, page_size: 20 }, MemberUsageResponse),
};
