import { listPage } from '../net/index.ts';
import { MemberApi } from './MemberApi.ts';
import { plainList } from './plainList.ts';

export const myAssetsProvider = plainList(async () => ({
  items: (await MemberApi.getAssets()).data?.items ?? [],
  next: null,
}));
export const myCreditsProvider = plainList(async (page) =>
  listPage((await MemberApi.getCredits(page)).data?.list, page),
);
export const myUsageProvider = plainList(async (page) => listPage((await MemberApi.getUsage(page)).data?.list, page));
