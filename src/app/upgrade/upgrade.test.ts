/*
 * Runs the update check against a simulated phone and service, with the dialog replaced by a mock
 * that records what it would show. Each test starts from the same clock, a started phone and a
 * release newer than the installed build, and the mock is reset after it. The last test leaves the
 * check aside and calls the package download itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { release } from '../../../server/settings/upgrades.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { AppChannel } from '../../platform/AppChannel.ts';
import { Files } from '../../platform/files.ts';
import { pause, standIn } from '../../platform/host.ts';
import type { AppUpdateInfo } from './AppUpdateInfo.ts';
import { downloadAndVerifyApk } from './upgradePackage.ts';

// The check waits for this promise before it shows anything; no start decision is made here, so it
// is resolved from the outset.
vi.mock('../navigationReady.ts', () => ({ navigationReady: Promise.resolve() }));
/**
 * Mock factories are lifted above ordinary statements, so what they use has to be lifted with
 * them. The loose return type lets a test answer with nothing or with a promise that stays open.
 */
const shown = vi.hoisted(() => vi.fn((_info: AppUpdateInfo, _ignore: () => void): unknown => undefined));
vi.mock('./UpgradeDialog.tsx', () => ({ showUpgradeDialog: shown }));
const { AppUpgradeService } = await import('./AppUpgradeService.ts');

const phone = useAppPhone();
const CHECK = 'GET /v1/shared/app/version/check';
const HOUR = 3_600_000;

beforeEach(async () => {
  // Only Date is faked: pause, waitFor and the abort below need timers that really run. Months
  // count from 0, so this is 31 December, 08:00 UTC.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2026, 11, 31, 8) });
  await phone.start();
  release(phone.service.db).version_code = 2;
});
afterEach(() => {
  shown.mockReset();
  vi.useRealTimers();
});

const checks = () => phone.service.requests.filter(({ path }) => path.endsWith('/version/check'));

test('a newer version is offered, and not again on the day on which it was put off', async () => {
  // Stands for a tap on the button that puts the update off: it stores the current day number.
  shown.mockImplementation((_, ignoreToday) => ignoreToday());
  await AppUpgradeService.checkForUpdate();
  expect(shown).toHaveBeenCalledWith(
    expect.objectContaining({ version_name: '1.0.0', force: false, bringsPackage: true }),
    AppUpgradeService.ignoreToday,
  );
  expect(checks()).toMatchObject([{ query: { platform: 'android', channel: 'tvr', version_code: '1' } }]);
  expect(checks()[0]?.headers).not.toHaveProperty('jwt-token');
  // Days are whole multiples of 86,400,000 ms since 1970 in UTC. 23:59 still gives 20818, the
  // number stored at 08:00, while midnight gives 20819 and the dialog may come again.
  vi.setSystemTime(Date.UTC(2026, 11, 31, 23, 59));
  await AppUpgradeService.checkForUpdate();
  expect(shown).toHaveBeenCalledTimes(1);
  vi.setSystemTime(Date.UTC(2027, 0, 1));
  await AppUpgradeService.checkForUpdate();
  expect(shown).toHaveBeenCalledTimes(2);
});

// The string 'true' fails because has_update is compared with the boolean itself. Failed requests
// end in the catch around the check, so awaiting it doesn't throw.
test.each([
  ['no object', { data: [] }],
  ['no clear yes', { data: { has_update: 'true' } }],
  ['a refusal', { httpStatus: 502 }],
  ['nothing', { drop: true }],
])('%s brings no dialog', async (_, answer) => {
  phone.service.answerNext(CHECK, answer);
  await AppUpgradeService.checkForUpdate();
  expect([checks().length, shown.mock.calls]).toEqual([1, []]);
});

test('two checks at once show one dialog', async () => {
  let close = () => {};
  shown.mockReturnValue(
    new Promise<void>((done) => {
      close = done;
    }),
  );
  const first = AppUpgradeService.checkForUpdate();
  // Has to return while the first check is still open: if it waited for that one, close() below
  // would never be reached.
  await AppUpgradeService.checkForUpdate();
  await vi.waitFor(() => expect(shown).toHaveBeenCalled());
  await AppUpgradeService.checkForUpdate();
  close();
  await first;
  expect(shown).toHaveBeenCalledTimes(1);
});

test('back in the foreground the service is asked once a day', async () => {
  await AppUpgradeService.checkForUpdate();
  // The limit is "more than a day": exactly 24 hours after the first check nothing is sent, one
  // millisecond later the second request goes out.
  for (const { after, count } of [
    { after: 24 * HOUR, count: 1 },
    { after: 1, count: 2 },
  ]) {
    vi.setSystemTime(Date.now() + after);
    AppUpgradeService.checkIfDue();
    // checkIfDue gives no promise to wait for. Without this pause the first round would pass at
    // once, before an unwanted request could show up.
    await pause(50);
    await vi.waitFor(() => expect(shown).toHaveBeenCalledTimes(count));
    expect(checks()).toHaveLength(count);
  }
});

// An empty reply still counts as a shop, so a download turns into 'market'. With hasUpgrade the
// shop's prompt comes first, and the app's dialog follows only if it wasn't handled. mustUpdate
// prompts before the service is asked; undefined means that no dialog of the app was shown.
test.each([
  ['silent', {}, {}, 'market', 0],
  ['offering', { hasUpgrade: true }, { handled: false }, 'market', 1],
  ['taking over', { hasUpgrade: true }, { handled: true }, undefined, 1],
  ['insisting', { mustUpdate: true }, { handled: true }, undefined, 1],
])('a shop with its own prompt, %s, goes before the app', async (_, checkUpdate, answer, action, prompts) => {
  const promptUpdate = vi.fn(() => answer);
  standIn('tovarune_app/channel', { getAppChannelName: () => 'HUAWEI' });
  standIn('tvrchan/upgrade', { checkUpdate: () => checkUpdate, promptUpdate });
  await AppChannel.loadNameAtStart();
  await AppUpgradeService.checkForUpdate();
  expect([shown.mock.calls[0]?.[0].action, promptUpdate.mock.calls.length]).toEqual([action, prompts]);
  // Loads another name, so that HUAWEI isn't left behind for what runs next.
  standIn('tovarune_app/channel', { getAppChannelName: () => '' });
  await AppChannel.loadNameAtStart();
});

test('a package with another digest is thrown away, and one that nobody waits for never arrives', async () => {
  const { download_url: url, apk_md5: digest } = release(phone.service.db);
  const parts: number[] = [];
  const never = new AbortController();
  // An upper-case digest is accepted, since the expected value is lower-cased before the
  // comparison.
  const path = await downloadAndVerifyApk(url, never.signal, digest.toUpperCase(), (part) => parts.push(part));
  expect([(await Files.read(path)).size, parts.at(-1)]).toEqual([3_000_000, 1]);
  // 'x' is no hex digit, so this digest can't match whatever the file holds.
  await expect(downloadAndVerifyApk(url, never.signal, digest.replace(/^./, 'x'), () => {})).rejects.toThrow(
    '校验失败',
  );
  expect(await Files.exists(path)).toBe(false);

  const closed = new AbortController();
  // The answer would come after 50 ms, but the abort comes at 20. The pause of 80 then outlasts
  // the answer, to show that it leaves no file at the fixed path.
  phone.service.answerNext('GET /cdn/release/lanxiutong.apk', { delay: 50 });
  const download = downloadAndVerifyApk(url, closed.signal, digest, () => {});
  setTimeout(() => closed.abort(), 20);
  await expect(download).rejects.toThrow();
  await pause(80);
  expect(await Files.exists(path)).toBe(false);
});
