import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { seedSession } from '../../../server/people/sessions.ts';
import { pushDevices } from '../../../server/settings/push.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { loginUserProvider } from '../../net/index.ts';
import { goToLocation, navigator } from '../../pages/index.ts';
import { hostCalls, pause, standIn } from '../../platform/host.ts';
import { permissionAnswer } from '../../platform/permissions.ts';
import { LoginResult } from '../../records/account.ts';
import { followFirstPage } from '../navigationReady.ts';
import { SwitchRolePage } from '../pages.ts';
import { PushBridge } from './PushBridge.ts';
import { PushClickRouter } from './PushClickRouter.tsx';
import { PushTokenRegistrar } from './PushTokenRegistrar.ts';

const phone = useAppPhone();
const CHANNEL = 'tvrchan/push';

beforeAll(async () => {
  standIn(CHANNEL, { init: () => JSON.stringify({ brand: 'hua' }) });
  // The second round shows that starting again is harmless: listeners aren't added twice, and init
  // gives the same brand.
  for (const _ of [1, 2]) {
    PushTokenRegistrar.start();
    PushClickRouter.start();
    expect(await PushBridge.init()).toBe('hua');
  }
});
beforeEach(() => {
  // Emptied in place, because the service keeps using this same array.
  pushDevices(phone.service.db).length = 0;
});

const token = (value: string) => hostCalls(CHANNEL, 'onPushToken', JSON.stringify({ brand: 'hua', token: value }));
const calls = () => phone.service.requests.filter(({ path }) => path.endsWith('/push/device'));
const registered = () =>
  pushDevices(phone.service.db).map(({ user_id, role, push_token }) => [user_id, role, push_token]);
const signIn = (role: 'candidate' | 'employer' | 'new-candidate') =>
  loginUserProvider.holder.saveLogin(LoginResult.fromJson(JSON.parse(seedSession(phone.service, role).loginUser)));
/**
 * Compares the whole list, so the registration before must be gone as well.
 */
const isRegistered = (...device: unknown[]) => vi.waitFor(() => expect(registered()).toEqual([device]));

test('who was registered in an earlier run and leaves before this one has a token gets no more notifications', async () => {
  // Must stay the first test: no token has arrived yet, so the sign-out has to get the brand 'hua'
  // from PushBridge.init instead of from the last token.
  await phone.start({ role: 'candidate', pushDeviceInstallId: 'd1' });
  const device = { user_id: 1001, role: 'candidate', brand: 'hua', device_id: 'd1', push_token: 't0', app_version: '' };
  pushDevices(phone.service.db).push(device);
  await loginUserProvider.holder.logout();
  expect(registered()).toEqual([]);
});

test('a phone is registered for whoever uses it: once for each person, role and token', async () => {
  await phone.start();
  // Nobody is signed in, so the token is only remembered; the sign-in below sends it.
  token('t1');
  await pause(50);
  expect(calls()).toEqual([]);

  signIn('candidate');
  await isRegistered(1001, 'candidate', 't1');
  // None of these four leads to a call: the first two give the key already bound, an empty token
  // is dropped, and a text that isn't JSON never becomes an event.
  signIn('candidate');
  token('t1');
  token('');
  hostCalls(CHANNEL, 'onPushToken', 'no JSON');
  await pause(50);
  expect(calls()).toHaveLength(1);
  token('t2');
  await isRegistered(1001, 'candidate', 't2');

  // The session ran out, and somebody else of the same role signs in.
  signIn('new-candidate');
  await isRegistered(1003, 'candidate', 't2');
  signIn('employer');
  await isRegistered(1002, 'employer', 't2');
  // The install id is made once and stored, so the service sees one phone throughout.
  expect(new Set(calls().map(({ body }) => body.device_id)).size).toBe(1);
});

test('signing out ends the notifications, and the same person gets them again', async () => {
  await phone.start();
  token('t3');
  signIn('candidate');
  // Not yet registered when the person leaves: the calls keep their order.
  phone.service.answerNext('POST /v1/candidate/push/device', { delay: 100 });
  // The registration has reached the service but its answer is held back, so the sign-out's DELETE
  // has to queue behind it.
  await vi.waitFor(() => expect(calls()).toHaveLength(1));
  await loginUserProvider.holder.logout();
  expect(registered()).toEqual([]);
  expect(calls().map(({ method }) => method)).toEqual(['POST', 'DELETE']);
  // Unbinding cleared the last bound key; otherwise this same person, role and token would be
  // skipped as known.
  signIn('candidate');
  await isRegistered(1001, 'candidate', 't3');
});

test('who signs out without a network gets no more notifications as soon as there is one', async () => {
  await phone.start();
  signIn('candidate');
  token('t5');
  await isRegistered(1001, 'candidate', 't5');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  phone.service.answerNext('DELETE /v1/candidate/push/device', { drop: true });
  await loginUserProvider.holder.logout();
  expect(registered()).toHaveLength(1);
  // Reaches the retry that the dropped DELETE has scheduled for 30 seconds later.
  vi.advanceTimersByTime(30_000);
  await vi.waitFor(() => expect(registered()).toEqual([]));
});

test('a refused registration is tried again with the next sign-in', async () => {
  await phone.start();
  phone.service.answerNext('POST /v1/employer/push/device', { status: 500, msg: '请稍后再试' });
  signIn('employer');
  token('t4');
  await vi.waitFor(() => expect(phone.logs.join()).toContain('[push] bind fail: '));
  // The key is remembered only after a successful registration, so the same token and person count
  // as new here.
  signIn('employer');
  await isRegistered(1002, 'employer', 't4');
});

test('the permission to notify is asked for once', async () => {
  await phone.start();
  const given = (status: 'denied' | 'granted') => Object.assign(permissionAnswer, { next: status, given: {} });
  given('denied');
  signIn('candidate');
  await vi.waitFor(() => expect(permissionAnswer.given.notification).toBe('denied'));
  // Clears the recorded answers, so an empty record at the end proves that the second sign-in
  // didn't ask.
  given('granted');
  signIn('employer');
  await pause(20);
  expect(permissionAnswer.given).toEqual({});
});

test('a tapped notification opens its chat, once the first page stands', async () => {
  const tap = (conv_id: string, from_uid?: string) =>
    hostCalls(CHANNEL, 'onPushClick', JSON.stringify({ conv_id, msg_id: '5', from_uid }));
  navigator.useRouter({
    match: (location) => [{ view: null, location, transition: 'none' } as never],
    locationOf: (name) => name,
  });
  followFirstPage();
  // Still counts as the splash page despite its query, so navigationReady stays open.
  goToLocation('/?channel=web');

  await phone.start();
  tap('c1', 'tovaruneImUser7');
  await phone.start({ role: 'employer' });
  // Dropped at once, like the next two: no conversation, no sender, and a sender without the app's
  // own account name. Only the fourth tap is kept waiting for the first page.
  tap('', 'tovaruneImUser7');
  tap('c1');
  tap('c1', 'somebody');
  tap('c1', 'tovaruneImUser7');
  await pause(400);
  expect(navigator.entries).toHaveLength(1);
  goToLocation('/company');
  await vi.waitFor(() => expect(navigator.top?.view).toMatchObject({ props: { peerUid: 'tovaruneImUser7' } }));
  // This chat is already on top, so nothing opens; the three entries at the end are the home, the
  // chat and the role page.
  tap('c1', 'tovaruneImUser7');

  // Written by a recruiter, who talks with this person as a candidate.
  tap('c2', 'tovaruneHospitalImUser8');
  await vi.waitFor(() => expect(navigator.top?.view).toMatchObject({ type: SwitchRolePage }));
  expect(navigator.entries).toHaveLength(3);
});
