import { listPage, plainList } from '../net/index.ts';
import { DeliveredEvent } from '../state/events.ts';
import { MemberApi } from './MemberApi.ts';

const bought = { renewedBy: [DeliveredEvent] };

export const myAssetsProvider = plainList(
  async () => ({ items: (await MemberApi.getAssets()).data?.items ?? [], next: null }),
  bought,
);
export const myCreditsProvider = plainList(
  async (page) => listPage((await MemberApi.getCredits(page)).data, page),
  bought,
);
export const myUsageProvider = plainList(async (page) => listPage((await MemberApi.getUsage(page)).data, page));
