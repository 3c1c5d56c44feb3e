import { api } from '../net/index.ts';
import { int, list, record, text } from '../records/index.ts';
import { envelope } from '../records/replies.ts';

/** A card of the carousel above the feed; it leads to a job or an employer. */
export class HomeBanner extends record('HomeBanner', {
  content_type: int,
  content_id: int,
  logo: text,
  pic_url: text,
  title: text,
  description: text,
  company_category: int,
  hospital_level: int,
  company_size: int,
}) {}

class HomeBannerListResponse extends envelope('HomeBannerListResponse', list(HomeBanner)) {}

export const CampaignApi = {
  appCarousel: () => api.get('/v1/candidate/campaign/app_carousel/0', null, HomeBannerListResponse),
};
