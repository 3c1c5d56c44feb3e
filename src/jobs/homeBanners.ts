import { api } from '../net/index.ts';
import { asyncValue } from '../state/index.ts';
import { type HomeBanner, HomeBannerListResponse } from './records.ts';

export const CampaignApi = {
  appCarousel: () => api.get('/v1/candidate/campaign/app_carousel/0', null, HomeBannerListResponse),
};

/** The carousel above the feed; without an answer there is none. */
export const homeBannersProvider = asyncValue<readonly HomeBanner[]>(
  async () => (await CampaignApi.appCarousel()).data ?? [],
);
