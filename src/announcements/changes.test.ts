import { vi } from 'vitest';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { another, shownBy, testChanges } from '../../server/testing/changes.ts';
import { announcementDetailProvider } from './AnnouncementDetailController.ts';
import { subscriptionsProvider } from './subscriptions.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

const firstSubscription = () => subscriptionsProvider.read().items![0]!;
const announcement = announcementDetailProvider(80010);
const myStar = shownBy('candidate', announcement, 'POST /v3/gonggao/detail', ({ data }) => data?.is_collect);
const subscribed = shownBy('candidate', subscriptionsProvider, 'GET /v3/gongzhao/subscription/list', (s) => s.items);

testChanges(phone, [
  [myStar, 'POST /v3/collection/gonggao/toggle_collect', () => announcement.holder.toggleCollect()],
  [subscribed, 'POST /v3/gongzhao/subscription/create', () => subscriptionsProvider.holder.subscribe(another('医院'))],
  [
    subscribed,
    'POST /v3/gongzhao/subscription/cancel',
    () => subscriptionsProvider.holder.cancel(firstSubscription().resource!),
  ],
  [
    subscribed,
    'POST /v3/gongzhao/subscription/push',
    () => subscriptionsProvider.holder.setPush(firstSubscription().resource!, firstSubscription().push ? 0 : 1),
  ],
]);
