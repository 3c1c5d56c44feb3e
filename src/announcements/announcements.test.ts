/*
 * Runs the announcement lists, the hiding rule, collecting, subscriptions and decryption, mostly
 * against a test service. The checks look at the state that the providers hold, at the requests
 * that were sent and at the service's own data. A prepared answer applies to the next matching
 * request, so it has to be set just before the step that needs it. Within a test each step builds
 * on the state left by the one before.
 */
import { createCipheriv } from 'node:crypto';
import { expect, test, vi } from 'vitest';
import { favouriteAnnouncements } from '../../server/announcements/data.ts';
import { NURSE } from '../../server/people/data.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { config } from '../platform/config.ts';
import { AnnouncementItem } from '../records/announcements.ts';
import { RegionNode } from '../records/resume.ts';
import { PageStatus } from '../state/index.ts';
import { AnnouncementApi } from './AnnouncementApi.ts';
import { announcementDetailProvider } from './AnnouncementDetailController.ts';
import { narrowAnnouncements, pickAnnouncementPlace } from './announcementFilter.ts';
import { announcementKindProvider } from './announcementLists.ts';
import { decryptContent } from './decryptContent.ts';
import { shownInFeed } from './hiddenAnnouncements.ts';
import { subscriptionFeedProvider, subscriptionsProvider } from './subscriptions.ts';

const phone = useAppPhone();
const { open, sent } = phone;
const SEARCH = 'POST /v3/gonggao/search';
const DETAIL = 'POST /v3/gonggao/detail';

test('a list asks for its kind and the filter, and what was looked at is no news any more', async () => {
  await phone.start({ role: 'candidate' });
  const notices = announcementKindProvider(2);
  await open(notices);
  const ids = () => notices.read().items.map(({ id }) => id);
  // Kind 2 covers five types, which go out in one request as a comma-joined string.
  expect(sent('/v3/gonggao/search')[0]?.body).toMatchObject({
    keywords: '',
    province_id: 0,
    page: 1,
    type: '2,3,4,5,6',
  });
  // Only the list that was opened gets a pull time; the other kind keeps its news.
  expect(AppStorage.getString('doctorPullGongshiTime')).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3}$/);
  expect(AppStorage.getString('doctorPullGonggaoTime')).toBe('');
  // The list doesn't wait for the counters, hence waitFor. Their request must already carry the
  // new pull time.
  await vi.waitFor(() => expect(sent('/v3/push/doctor/notice/index').at(-1)?.body.gongshi_time).not.toBe(''));

  await notices.holder.pages.loadMore();
  // The Set counts different ids, so a second page that repeated the first would fall short of 40.
  expect(new Set(ids()).size).toBe(40);

  const asked = async () => {
    // Changing the filter doesn't wait for the lists, so the last request is read once the list is
    // no longer busy.
    await vi.waitFor(() => expect(notices.read().status).not.toBe(PageStatus.busyState));
    return sent('/v3/gonggao/search').at(-1)?.body;
  };
  pickAnnouncementPlace(new RegionNode({ id: 330000, name: '浙江省' }));
  await vi.waitFor(async () => expect(await asked()).toMatchObject({ province_id: 330000, city_id: 0, page: 1 }));
  pickAnnouncementPlace(new RegionNode({ id: 330100, name: '杭州' }));
  await vi.waitFor(async () => expect(await asked()).toMatchObject({ province_id: 0, city_id: 330100 }));
  narrowAnnouncements({ expired: 2 });
  await vi.waitFor(async () => expect(await asked()).toMatchObject({ city_id: 330100, expired: 2 }));
  expect(notices.read().items.every(({ status }) => status === '已截止')).toBe(true);
  const count = sent('/v3/gonggao/search').length;
  narrowAnnouncements({ expired: 2 });
  // A request that must not come can't be waited for; 20 ms give it time to show itself before the
  // numbers are compared.
  await new Promise((done) => setTimeout(done, 20));
  expect(sent('/v3/gonggao/search')).toHaveLength(count);
});

test('a list that did not come is no empty list, and counts as not looked at', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext(SEARCH, { status: 500, msg: '请稍后再试' });
  await open(announcementKindProvider(1));
  expect(announcementKindProvider(1).read()).toMatchObject({
    status: PageStatus.errorState,
    error: { message: '请稍后再试' },
  });
  // The failed search throws before the pull time is noted, so it stays unset.
  expect(AppStorage.getString('doctorPullGonggaoTime')).toBe('');
});

// Hidden ids are strings while item ids are numbers. Hiding 2 is not made up for, but hiding 3
// brings in 4, and with the first four hidden the fifth still appears.
test.each([
  [[], [1, 2, 3]],
  [['2'], [1, 3]],
  [['3'], [1, 2, 4]],
  [['1', '2', '3', '4'], [5]],
  [['1', '2', '3', '4', '5'], []],
])('with %j hidden, an institution shows %j', (hidden, shown) => {
  const items = [1, 2, 3, 4, 5].map((id) => new AnnouncementItem({ id }));
  expect(shownInFeed(items, hidden).map(({ id }) => id)).toEqual(shown);
});

/**
 * The detail is handed back unopened, so that a test can act before its text has come.
 */
async function openFirst() {
  await phone.start({ role: 'candidate' });
  await open(announcementKindProvider(1));
  const { id, origin } = announcementKindProvider(1).read().items[4]!;
  return { id: id!, origin: origin!, detail: announcementDetailProvider(id!) };
}

test('an announcement is kept once however often one taps, also before its text has come', async () => {
  const { detail, id } = await openFirst();
  // This answer says false and comes 80 ms late, after the toggles. The wait of 100 ms further
  // down outlasts it, to prove that it doesn't overwrite the newer true.
  phone.service.answerNext(DETAIL, { delay: 80, data: { detail: { id }, is_collect: false } });
  const close = detail.watch(() => {});
  // Two taps at once have to count as one; carried out in turn they would end at false again.
  await Promise.all([detail.holder.toggleCollect(), detail.holder.toggleCollect()]);
  await vi.waitFor(() => expect(detail.read().data?.is_collect).toBe(true));
  await new Promise((done) => setTimeout(done, 100));
  expect(detail.read().data?.is_collect).toBe(true);

  phone.service.answerNext('POST /v3/collection/gonggao/toggle_collect', { status: 500, msg: '请稍后再试' });
  await expect(detail.holder.toggleCollect()).rejects.toThrow('请稍后再试');
  expect(detail.read().data?.is_collect).toBe(true);
  // The change is made but its reply is lost. The call still settles here, because the detail can
  // be asked how things stand.
  phone.service.answerNext('POST /v3/collection/gonggao/toggle_collect', { lost: true });
  await detail.holder.toggleCollect();
  expect(detail.read().data?.is_collect).toBe(false);
  close();

  detail.invalidate();
  phone.service.answerAlways('POST /v3/*', { drop: true });
  await expect(detail.holder.toggleCollect(true)).rejects.toThrow();
});

test('an announcement that was kept or given up on another phone is what one asks for on this one', async () => {
  const { detail, id } = await openFirst();
  await open(detail);
  // Reads the service's own data, so that both sides are compared and not just what the app shows.
  const isKept = () => favouriteAnnouncements(phone.service.db).get(NURSE)?.includes(id);
  await AnnouncementApi.toggleCollect(id);
  // The service already has it as kept while the page still says false. The tap asks for kept, so
  // it must not toggle that away.
  await detail.holder.toggleCollect();
  expect([detail.read().data?.is_collect, isKept()]).toEqual([true, true]);

  // Its card asks how things stand, and the page that was open before doesn't know it yet.
  await AnnouncementApi.toggleCollect(id);
  // The argument is the state that the card sees, not the one wanted: false ends at true.
  await detail.holder.toggleCollect(false);
  expect([detail.read().data?.is_collect, isKept()]).toEqual([true, true]);

  // It is given up, and the network goes before anybody could tell.
  phone.service.answerNext('POST /v3/collection/gonggao/toggle_collect', { lost: true });
  // With the detail dropped as well, nobody can tell whether the toggle took effect, so the call
  // rejects. The next one ends at false on both sides instead of toggling back.
  phone.service.answerNext(DETAIL, { drop: true });
  await expect(detail.holder.toggleCollect()).rejects.toThrow();
  await detail.holder.toggleCollect();
  expect([detail.read().data?.is_collect, isKept()]).toEqual([false, false]);
});

test('a page follows its institution; the code for WeChat is asked for once, and a refusal is told', async () => {
  const { detail, origin } = await openFirst();
  await open(detail);
  await vi.waitFor(() => expect(detail.read().data?.is_subscribe).toBe(false));
  await subscriptionsProvider.holder.subscribe(origin);
  await vi.waitFor(() => expect(detail.read().data?.is_subscribe).toBe(true));

  phone.service.answerNext('POST /v3/gonggao/qrcode', { status: 500, msg: '' });
  await expect(detail.holder.miniProgramCodeUrl()).rejects.toThrow();
  const address = await detail.holder.miniProgramCodeUrl();
  expect(await detail.holder.miniProgramCodeUrl()).toBe(address);
  // Three calls make two requests: the refusal is not remembered, but the address is.
  expect(sent('/v3/gonggao/qrcode')).toHaveLength(2);
});

test('subscriptions: what is changed shows everywhere, and the one too many is refused with its reason', async () => {
  await phone.start({ role: 'candidate' });
  await open(subscriptionFeedProvider);
  const subscriptions = subscriptionsProvider.holder;
  const names = () => subscriptions.state.items?.map(({ resource }) => resource) ?? [];
  const origins = () => subscriptionFeedProvider.read().groups.map(({ origin }) => origin);

  // The list that was asked for first comes last: it may not bring back what is over.
  phone.service.answerNext('GET /v3/gongzhao/subscription/list', { delay: 60, data: [] });
  // Started before subscribing and awaited after it, so the older, empty answer arrives last.
  const late = subscriptions.load();
  await subscriptions.subscribe('岚城仁和医院');
  await late;
  expect(names()).toContain('岚城仁和医院');
  await vi.waitFor(() => expect(origins()).toContain('岚城仁和医院'));

  await subscriptions.setPush('岚城仁和医院', 1);
  expect(subscriptions.state.items?.find(({ resource }) => resource === '岚城仁和医院')?.push).toBe(1);
  await subscriptions.cancel('岚城仁和医院');
  await vi.waitFor(() => expect(origins()).not.toContain('岚城仁和医院'));

  // Fills up from however many the candidate has already, so that the next one is the
  // twenty-first.
  for (let i = names().length; i < 20; i++) await subscriptions.subscribe(`医院${i}`);
  await expect(subscriptions.subscribe('第二十一家')).rejects.toThrow('最多可订阅20家单位');
  expect(names()).toHaveLength(20);
});

test('the text is opened with the agreed key; a broken letter costs only itself', () => {
  // The key can be replaced for the last case. AES-256 takes 32 bytes, so the wrong key has that
  // length too and fails only at opening.
  const seal = (bytes: Buffer, key = config.announcementContentKey) => {
    const cipher = createCipheriv('aes-256-cbc', key, config.announcementContentIv);
    return Buffer.concat([cipher.update(bytes), cipher.final()]).toString('base64');
  };
  expect(decryptContent(seal(Buffer.from('<p>护士 3 名</p>')))).toBe('<p>护士 3 名</p>');
  // 0xff is not valid UTF-8 and becomes U+FFFD, while the letters on both sides survive.
  expect(decryptContent(seal(Buffer.from([0x61, 0xff, 0x62])))).toBe('a\uFFFDb');
  // Empty text, text that is no cipher and a wrong key must all throw rather than give back
  // garbage.
  for (const broken of ['', '不是密文', seal(Buffer.from('护士'), 'k'.repeat(32))])
    expect(() => decryptContent(broken)).toThrow();
});
