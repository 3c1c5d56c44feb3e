import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { chats, postMessage } from '../../../server/chats/data.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { newJobsProvider } from '../../applications/newJobs.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { employerImUid } from '../../records/imAccounts.ts';
import { PageStatus } from '../../state/index.ts';
import { chatSessionProvider } from '../chat/ChatSessionHolder.ts';
import { ImService } from '../ImService.ts';
import type { ImConversation } from '../records.ts';
import { conversationListProvider } from './ConversationListHolder.ts';
import { hasNewJobsSinceLastPull } from './ConversationRow.tsx';

vi.stubGlobal('WebSocket', WebSocket);
const phone = useAppPhone();
const LISTING = 'GET /v1/employer/im/conversations';
const MUTING = 'PATCH /v1/employer/im/conversations/:id';

beforeEach(() => phone.start({ role: 'employer' }));
afterEach(() => ImService.logout());

const list = () => conversationListProvider.holder;
const shown = () => list().state.conversations.map((one) => list().state.wished(one));
const opened = () => vi.waitFor(() => expect(list().state.status).toBe(PageStatus.dataFetchState));

test('a chat from the second page that has news comes to the top, and the rest of that page stays', async () => {
  await opened();
  expect([shown().length, list().state.footer]).toEqual([50, 'idle']);
  await list().loadMore();
  const all = shown().map(({ conv_id }) => conv_id);
  expect([new Set(all).size, list().state.footer]).toEqual([57, 'noMore']);

  const { peer_uid, conv_id } = shown()[54]!;
  postMessage(phone.service.db, { from: peer_uid, to: employerImUid(1002), kind: 1, content: { text: '还在招吗' } });
  await vi.waitFor(() => expect(shown()[0]).toMatchObject({ conv_id, unread: 1, last_msg: { digest: '还在招吗' } }));
  expect(shown().map((one) => one.conv_id)).toEqual([conv_id, ...all.filter((id) => id !== conv_id)]);
  expect(list().state.footer).toBe('noMore');
});

test('a page that could not be had is asked for again; what is there stays', async () => {
  phone.service.answerAlways(LISTING, { drop: true });
  await vi.waitFor(() => expect(list().state.status).toBe(PageStatus.errorState));
  phone.service.clear();
  // The link that opens meanwhile asks for the same list, and may have failed just now.
  await vi.waitFor(async () => expect(await list().load()).toBe(true));
  phone.service.answerAlways(LISTING, { drop: true });
  await list().loadMore();
  expect([shown().length, list().state.footer]).toEqual([50, 'failed']);
  phone.service.clear();
  await list().loadMore();
  phone.service.answerAlways(LISTING, { drop: true });
  expect(await list().load()).toBe(false);
  expect([shown().length, list().state.status]).toEqual([57, PageStatus.dataFetchState]);
});

test('muting shows at once, survives a page that was on its way, and is taken back when it fails', async () => {
  await opened();
  const flag = () => shown()[1]?.is_mute;
  phone.service.answerNext(MUTING, { delay: 60 });
  const muting = list().toggleMute(shown()[1]!);
  expect(flag()).toBe(1);
  await list().load();
  expect(flag()).toBe(1);
  // Changed back while the first change is still on its way.
  await list().toggleMute(shown()[1]!);
  expect(flag()).toBe(0);
  await muting;
  await list().load();
  expect(flag()).toBe(0);

  phone.service.answerNext(MUTING, { drop: true });
  await expect(list().toggleMute(shown()[1]!)).rejects.toMatchObject({ code: 5000 });
  expect(flag()).toBe(0);
});

test('a deleted chat goes, and stays when the service refuses', async () => {
  await opened();
  const [first, second] = shown() as [ImConversation, ImConversation, ...ImConversation[]];
  phone.service.answerNext('DELETE /v1/employer/im/conversations/:id', { drop: true });
  await expect(list().deleteConversation(first)).rejects.toMatchObject({ code: 5000 });
  expect(shown()[0]).toEqual(first);
  await list().deleteConversation(first);
  expect(shown()[0]).toEqual(second);
  await list().load();
  expect(shown()[0]?.conv_id).toBe(second.conv_id);
});

test('a chat that was read counts as read, and one that was cleared from within goes, wherever it stood', async () => {
  await opened();
  for (const chat of chats(phone.service.db)) chat.read = {};
  await list().loadMore();
  const { peer_uid, conv_id, unread } = shown()[54]!;
  const session = chatSessionProvider(peer_uid).holder;
  const leave = session.showOn(() => true);
  await session.refreshIfActive();
  expect([unread, shown()[54]?.unread]).toEqual([2, 0]);
  leave();
  phone.service.answerNext(MUTING, { lost: true });
  await list().toggleMute(shown()[54]!);
  phone.service.answerNext('DELETE /v1/employer/im/conversations/:id', { lost: true });
  await session.clearHistory();
  await list().load();
  expect(shown().map((one) => one.conv_id)).not.toContain(conv_id);
});

test('a chat that is read while the list loads stays read', async () => {
  await opened();
  await vi.waitFor(() => expect(ImService.client?.isConnected).toBe(true));
  const chat = shown().find(({ unread }) => unread > 0)!;
  phone.service.answerNext(LISTING, { late: 60 });
  const asked = phone.sent('/conversations').length;
  const load = list().load();
  await vi.waitFor(() => expect(phone.sent('/conversations').length).toBeGreaterThan(asked));
  list().readNotice(chat);
  await load;
  expect(shown().find(({ conv_id }) => conv_id === chat.conv_id)?.unread).toBe(0);
});

test('who has looked at the new jobs has read their notice, wherever that was', async () => {
  await phone.start({ role: 'candidate' });
  const unread = () => shown().find(({ sys_kind }) => sys_kind === 'new_jobs')?.unread;
  await vi.waitFor(() => expect(unread()).toBe(1), 5000);
  await newJobsProvider.holder.pages.refresh();
  await vi.waitFor(async () => {
    await list().load();
    expect(unread()).toBe(0);
  }, 5000);
});

test.each([
  ['never looked', '', true],
  ['before it', '2026-12-30 09:00:00.000', true],
  ['after it', '2026-12-30 11:00:00.000', false],
])('new jobs are news for somebody who last looked %s', async (_, lastPull, isNews) => {
  await AppStorage.setString('doctorPullNewJobsTime', lastPull);
  expect(hasNewJobsSinceLastPull('2026-12-30 10:00:00')).toBe(isNews);
});
