/*
 * Checks how the counters combine two replies of the service, one with several counts and one with
 * the number of new subscription items. The service's answers are queued per path before the
 * requests that use them. The cases cover the first load, failures, and replies that arrive out of
 * order.
 */
import { expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { mineCountersProvider } from './MineCountersNotifier.ts';

const phone = useAppPhone();
const NOTICES = 'POST /v3/push/doctor/notice/index';
const CHECK = 'POST /v3/gongzhao/subscription/feed/check_new';
const counted = () => mineCountersProvider.read();

test('what is new is counted since each list was last pulled, and stays while it is counted again', async () => {
  await phone.start({ role: 'candidate' });
  await AppStorage.setString('doctorPullGonggaoTime', '2026-12-30 08:00:00');
  phone.service.answerNext(NOTICES, { data: { gonggao: 5, subscribe: 9, view_me: 2 } });
  // This 3 is expected as `subscribe`, not the 9 from the notices reply.
  phone.service.answerNext(CHECK, { data: 3 });
  expect(counted()).toMatchObject({ unread: 0, gonggao: null });
  // Set while nothing has been counted yet; the loaded counts must leave it alone.
  mineCountersProvider.holder.setUnread(4);
  await vi.waitFor(() => expect(counted()).toMatchObject({ unread: 4, gonggao: 5, subscribe: 3, view_me: 2 }));
  const [first] = phone.service.requests.filter(({ path }) => path.endsWith('/notice/index'));
  // Only one pull time was stored, so the others go out as empty strings.
  expect(first?.body).toMatchObject({ gonggao_time: '2026-12-30 08:00:00', gongshi_time: '', subscribe_time: '' });

  phone.service.answerNext(NOTICES, { status: 500 });
  await mineCountersProvider.holder.refresh();
  expect(counted()).toMatchObject({ unread: 4, gonggao: 5, subscribe: 3 });

  // The slow reply with 99 belongs to the earlier refresh, and the later refresh gets 1. The later
  // one must win although its answer comes first.
  phone.service.answerNext(NOTICES, { delay: 80, data: { gonggao: 99 } });
  const asked = () => phone.service.requests.filter(({ path }) => path.endsWith('/notice/index')).length;
  const before = asked();
  const late = mineCountersProvider.holder.refresh();
  phone.service.answerNext(NOTICES, { data: { gonggao: 1 } });
  // The first request has to reach the service before the second refresh starts, or the two could
  // swap their answers.
  await vi.waitFor(() => expect(asked()).toBe(before + 1));
  await mineCountersProvider.holder.refresh();
  await late;
  expect(counted().gonggao).toBe(1);
});

const counts = { gonggao: 5, gongshi: 1, subscribe: 7, collect_me: 2, view_me: 3 };

// Name, notices reply, check reply, expected state. The 7 in `counts` gives way to 0 when the
// check answers null, but stands when the check's connection drops.
test.each([
  ['a check without a number finds nothing new', { data: counts }, { data: null }, { ...counts, subscribe: 0 }],
  ['a check that fails takes nothing away', { data: counts }, { drop: true }, counts],
  ['a reply without numbers leaves none', { data: null }, { data: null }, { gonggao: null, subscribe: 0 }],
])('%s', async (_, first, second, expected) => {
  await phone.start({ role: 'candidate' });
  const { holder } = mineCountersProvider;
  await holder.refresh();
  phone.service.answerNext(NOTICES, first);
  phone.service.answerNext(CHECK, second);
  await holder.refresh();
  expect(holder.state).toMatchObject(expected);
});
