import { listPage } from '../net/index.ts';
import { plainList } from '../net/plainList.ts';
import { MemberApi } from './MemberApi.ts';

export const myAssetsProvider = plainList(async () => ({
  items: (await MemberApi.getAssets()).data?.items ?? [],
  next: null,
}));
export const myCreditsProvider = plainList(async (page) => listPage((await MemberApi.getCredits(page)).data, page));
export const myUsageProvider = plainList(async (page) => listPage((await MemberApi.getUsage(page)).data, page));
