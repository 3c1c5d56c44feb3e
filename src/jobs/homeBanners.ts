import { asyncValue } from '../state/index.ts';
import { CampaignApi, type HomeBanner } from './CampaignApi.ts';

/** The carousel above the feed; without an answer there is none. */
export const homeBannersProvider = asyncValue<readonly HomeBanner[]>(
  async () => (await CampaignApi.appCarousel()).data ?? [],
);
