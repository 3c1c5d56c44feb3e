import { listPage } from '../net/index.ts';
import { MemberApi } from './MemberApi.ts';
import { pagedList } from './pagedList.ts';

export const myAssetsProvider = pagedList(async () => ({
  items: (await MemberApi.getAssets()).data?.items ?? [],
  next: null,
}));
export const myCreditsProvider = pagedList(async (page) =>
  listPage((await MemberApi.getCredits(page)).data?.list, page),
);
export const myUsageProvider = pagedList(async (page) => listPage((await MemberApi.getUsage(page)).data?.list, page));
