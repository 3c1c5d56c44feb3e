/*
 * Checks what happens after a code of the web side is scanned: its signature, its age, the
 * addresses accepted for web login, and the socket that tells the upload page about the phone.
 * Codes are built with the app's own signer, which the first test pins to a fixed value. The
 * socket test runs against the test service and watches the visits registered there.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { visits } from '../../server/people/webSignIn.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { PcLinkSigner } from './PcLinkSigner.ts';
import { PcUploadLink, readPageCode } from './PcUploadLink.ts';
import { isWebLoginCode } from './webLoginCode.ts';

const phone = useAppPhone();
vi.stubGlobal('WebSocket', WebSocket);
// The table of codes freezes the date; the socket test further down needs the real one.
afterEach(() => vi.useRealTimers());

test('the signature of the upload page, as the web side makes it', async () => {
  // The members are signed in alphabetical order although they are passed in another, and the
  // digest is in capitals.
  expect(await PcLinkSigner.sign({ timestamp: 1767139200, nonceStr: 'aB3dE5', clientId: 'page-1' })).toBe(
    // sha1('clientId=page-1&nonceStr=aB3dE5&timestamp=1767139200&key=lanxiu-pc-dev-key')
    '6CBFF016357682F5CF1B369F7EAAD38E896C11CE',
  );
});

/**
 * In seconds, like the codes themselves; the fake clock gets it times 1000.
 */
const NOW = 1_767_139_200;
/**
 * `timestamp` may be anything, so a code can be properly signed and still carry a useless time.
 * `change` spoils the signature after it was made.
 */
const codeOf = async (timestamp: unknown, change: (signature: string) => string = (signature) => signature) => {
  const payload = { timestamp, nonceStr: 'aB3dE5', clientId: 'page-1' };
  return JSON.stringify({ ...payload, signature: change(await PcLinkSigner.sign(payload)) });
};
const accepted = { clientId: 'page-1', isNumber: false };
/**
 * Beyond 2^53 and odd, so no JavaScript number can hold it: a plain `JSON.parse` would change its
 * last digits.
 */
const LONG = '7251234567890123457';
/**
 * Signs the id as text, then strips its quotes, so the JSON carries a bare number whose digits
 * must survive reading.
 */
const numbered = async () => {
  const payload = { timestamp: NOW, nonceStr: 'aB3dE5', clientId: LONG };
  return JSON.stringify({ ...payload, signature: await PcLinkSigner.sign(payload) }).replace(`"${LONG}"`, LONG);
};
const forged = { refusal: '数据签名错误，请重试' };

// An age of 300 seconds still passes and 301 doesn't. Null means that the text isn't taken for a
// page code at all, while a refusal carries words for the person.
test.each([
  ['fresh', codeOf(NOW), accepted],
  ['as text, and as old as it may be', codeOf(`${NOW - 300}`), accepted],
  ['of a page with a long number', numbered(), { clientId: LONG, isNumber: true }],
  ['too old', codeOf(NOW - 301), { refusal: '二维码已过期，请刷新二维码重试' }],
  ['signed in small letters', codeOf(NOW, (signature) => signature.toLowerCase()), forged],
  ['of nobody', '{}', forged],
  ['without a time', codeOf('soon'), null],
  ['no text anywhere', '{"clientId":{"toString":0},"timestamp":1}', forged],
  ['an address', 'https://www.lanxiutong.example/', null],
  ['a list', '[1]', null],
])('a code that is %s', async (_, text, result) => {
  // Only `Date` is faked; timers keep running, so awaited work can't hang.
  vi.useFakeTimers({ now: NOW * 1000, toFake: ['Date'] });
  expect(await readPageCode(await text)).toEqual(result);
});

// Whatever stands before an `@` is user information and not the host, so the fourth address leads
// to evil.example.
test.each([
  ['https://www.lanxiutong.example/scan?code=1', true],
  ['http://www.lanxiutong.example/scan?code=1', false],
  ['https://www.lanxiutong.example.evil.example/scan', false],
  ['https://www.lanxiutong.example@evil.example/scan', false],
  ['https://me@www.lanxiutong.example/scan', false],
  ['', false],
])('a code of our web site: %s', (text, ours) => expect(isWebLoginCode(text)).toBe(ours));

test('the way to the upload page is opened anew after it was closed, and no frame is printed', async () => {
  await phone.start({ role: 'candidate' });
  const [page, other] = [visit('page-1'), visit('page-2')];
  const link = new PcUploadLink();
  phone.service.answerNext('SOCKET /web/wss', { status: 500 });
  expect(await link.connectRelay()).toBe(false);
  expect(await link.notify(accepted)).toBe(false);
  // Deliberately not awaited: `notify` has to wait for the connection that is still being opened.
  void link.connectRelay();
  expect(await link.notify(accepted)).toBe(true);
  await vi.waitFor(() => expect(page.user?.id).toBe(1001));
  expect(other.user).toBeUndefined();
  link.close();
  // Closing takes a moment, so the check is repeated until `notify` reports failure.
  await vi.waitFor(async () => expect(await link.notify(accepted)).toBe(false));
  expect(phone.logs.join()).not.toContain('token');
});

/**
 * Registers an open web page with the service. The test keeps the very object it registered, and
 * so sees `user` appear on it.
 */
function visit(clientId: string) {
  const made = { key: clientId, code: '', clientId, uuid: '', since: Math.floor(Date.now() / 1000) };
  visits(phone.service.db).set(clientId, made);
  return made as typeof made & { user?: { id: number } };
}
