/*
 * Plays the app against one running server: phones from `createPhone` send requests as a
 * candidate, an employer or nobody, and the tests compare the answers. The server is shared by all
 * tests, and `clear` runs before each, so that no prepared answer is left over from the last. Some
 * tests also reach into `server.service` to prepare answers, change the database or read the
 * recorded requests.
 */
import { createHash } from 'node:crypto';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { requestSignature } from '../../src/net/signature.ts';
import { passedCaptcha } from '../people/tickets.ts';
import { release } from '../settings/upgrades.ts';
import { createPhone } from '../testing/testing.ts';
import { startServer } from './main.ts';
import { signature } from './signature.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
beforeEach(() => server.service.clear());
afterAll(() => server.close());

// Each row pairs a body with the text that is signed for it. Fields are sorted by name, capitals
// first, and joined as "page=1&page_size=20&token=T". Lists and objects are left out, while null,
// false and an empty token stay in.
test.each([
  [{ token: '' }, 'token='],
  [{ page_size: 20, token: 'T', page: 1 }, 'page=1&page_size=20&token=T'],
  [{ page: 1, keyword: '护士', ids: [1, 2], area: { id: 1 }, token: 'T' }, 'keyword=护士&page=1&token=T'],
  [
    { token: 'T', salary: null, urgent: false, score: 1.5, Type: 0 },
    'Type=0&salary=null&score=1.5&token=T&urgent=false',
  ],
])('the app and the service sign %j alike', async (body, signed) => {
  const expected = createHash('sha1').update(`${signed}lanxiu-dev-salt`).digest('hex');
  // Both are held against a digest worked out here, so the two can't pass by sharing the same
  // mistake.
  expect([await requestSignature(body), signature(body)]).toEqual([expected, expected]);
});

test('a GET request brings its body to the path under the doubled version', async () => {
  const { json } = await createPhone(server, 'employer').call('GET', '/v1/employer/face-verify/status', {
    note: '夜班',
  });
  expect(json).toMatchObject({ status: 200, data: { required: false } });
  // An array must match in length as well, so exactly one request may have been recorded. Its path
  // lacks the "/v1" that the API base puts in front.
  expect(server.service.requests).toMatchObject([
    { method: 'GET', path: '/v1/employer/face-verify/status', headers: { model: '测试手机' }, body: { note: '夜班' } },
  ]);
});

test('requests that the real service refuses are refused', async () => {
  const nurse = createPhone(server, 'candidate');
  const index = async (fields: object, headers = {}) =>
    (await nurse.call('POST', '/v2/user/index', { ...fields }, { headers })).json;
  expect(await index({})).toMatchObject({ status: 200, data: { user: { real_name: '林晓雨' } } });
  // A refusal is told by the envelope's `status`, which is why `index` returns only the JSON.
  expect(await index({ sign: 'wrong' })).toMatchObject({ status: 400, msg: '签名错误' });
  expect(await index({ token: '' })).toMatchObject({ status: 403, msg: '请先登录' });
  // The token in the body is the candidate's and the one in the header the employer's; each is
  // real, but they don't belong to the same person.
  expect(await index({}, { 'jwt-token': createPhone(server, 'employer').session.jwtToken })).toMatchObject({
    status: 403,
  });
  expect((await createPhone(server).call('POST', '/v2/user/index')).json).toMatchObject({ status: 403 });
  // A path without an endpoint is told by the HTTP status instead.
  expect((await nurse.call('POST', '/v2/no/such')).httpStatus).toBe(404);
});

test('a password opens the account it belongs to', async () => {
  const phone = createPhone(server);
  // `passedCaptcha` is called anew for each attempt, so none relies on the captcha of the one
  // before.
  const signIn = async (account: string, password: string) =>
    (await phone.call('POST', '/v2/login/password_login', { account, password, ...passedCaptcha(server.service.db) }))
      .json;
  expect(await signIn('13800000009', 'Lanxiu2026')).toMatchObject({ status: 408 });
  // Differs from the right password only in its first letter, so capitals count.
  expect(await signIn('13800000002', 'lanxiu2026')).toMatchObject({ status: 409 });
  expect(await signIn('13800000002', '')).toMatchObject({ status: 406 });
  const { data } = await signIn('13800000002', 'Lanxiu2026');
  const headers = { 'jwt-token': data.jwt_token };
  // Signing in gives two tokens, and a request needs both: one in the body, the other in the
  // header.
  const home = await phone.call('POST', '/v3/app/mycompany/index', { token: data.token }, { headers });
  expect(home.json).toMatchObject({ status: 200, data: { company_auth: { status: 2 }, complete: true } });
});

test('a test replaces one answer, and the next is the real one again', async () => {
  const nurse = createPhone(server, 'candidate');
  const route = 'POST /v2/user/index';
  // The limit of 200 ms is far below the delay of 2000 prepared further down, so that answer ends
  // in a timeout.
  const ask = () => nurse.call('POST', '/v2/user/index', {}, { receiveTimeout: 200 });

  // Answers prepared for the same route wait in line, and each is used up by one request. Four are
  // prepared, so the fifth request gets the real one.
  server.service.answerNext(route, { status: 500, msg: '请稍后再试' });
  server.service.answerNext(route, { httpStatus: 502, reason: 'Bad Gateway', body: '<html>' });
  server.service.answerNext(route, { drop: true });
  server.service.answerNext(route, { delay: 2000 });
  expect((await ask()).json).toMatchObject({ status: 500, msg: '请稍后再试' });
  expect(await ask()).toMatchObject({ httpStatus: 502, reason: 'Bad Gateway', text: '<html>' });
  expect((await ask()).failure).toBe('connect');
  expect((await ask()).failure).toBe('timeout');
  expect((await ask()).json).toMatchObject({ status: 200 });
});

test('a developer prepares an answer by hand: done at once, and told late', async () => {
  const nurse = createPhone(server, 'candidate');
  const prepare = (answer: object) =>
    fetch(`${server.url}/dev/answer`, { method: 'POST', body: JSON.stringify(answer) });
  // The route lacks its method and leading slash, so it is refused.
  expect((await prepare({ route: 'v3/collection/doctor/job', late: 1000 })).status).toBe(400);
  await prepare({ route: 'POST /v3/collection/doctor/job', late: 1000 });
  // The phone gives up after 500 ms, while the answer is held back for 1000.
  const kept = nurse.call('POST', '/v3/collection/doctor/job', { job_id: 5001 }, { receiveTimeout: 500 });
  expect((await kept).failure).toBe('timeout');
  // The job was collected although the phone saw only a timeout: `late` holds back the answer, not
  // the work.
  expect((await nurse.call('GET', '/v3/jobs/5001')).json.data.collection).toMatchObject({ job_id: 5001 });
});

test('an uploaded file comes back from its public address', async () => {
  const recruiter = createPhone(server, 'employer');
  const key = 'logo/2026/12/31/院徽.png';
  // Bytes such as 137 and 255 don't survive being read as UTF-8, so a detour through text would
  // show.
  const bytes = new Uint8Array([137, 80, 78, 71, 0, 255]);
  const { token } = (await recruiter.call('POST', '/v2/oss/token/public', { key })).json.data;
  const put = (name: string) =>
    recruiter.send('PUT', `https://upload.lanxiutong.example/${name}`, {
      headers: { authorization: `UploadToken ${token}`, 'content-type': 'image/png' },
      body: bytes,
    });
  // The token was given out for one key and doesn't open another.
  expect((await put('logo/other.png')).httpStatus).toBe(401);
  expect((await put(key)).json).toEqual({ key });

  const url = encodeURIComponent(`https://cdn.lanxiutong.example/${key}`);
  // The same file is asked for on the app's own origin and by its full address through the relay.
  for (const address of [`/cdn/${key}`, `/relay/get?url=${url}`]) {
    const picture = await fetch(server.url + address);
    expect(picture.headers.get('content-type')).toBe('image/png');
    expect(new Uint8Array(await picture.arrayBuffer())).toEqual(bytes);
  }
});

test('a newer release is offered with a package that matches its digest', async () => {
  // Changes the stored release in place. With 7 on offer, a phone that has 7 gets no update, and
  // one that has 6 does.
  Object.assign(release(server.service.db), { version_code: 7, force: true });
  const check = 'https://api.lanxiutong.example/v1/v1/shared/app/version/check?platform=android&version_code=';
  const phone = createPhone(server);
  expect((await phone.send('GET', `${check}7`)).json.data).toMatchObject({ has_update: false });
  const { data } = (await phone.send('GET', `${check}6`)).json;
  expect(data).toMatchObject({ has_update: true, force: true });
  // Fetches the package by the address in the answer, so the digest is compared with the bytes
  // that a phone would receive.
  const apk = await fetch(`${server.url}/relay/get?url=${encodeURIComponent(data.download_url)}`);
  const digest = createHash('md5')
    .update(Buffer.from(await apk.arrayBuffer()))
    .digest('hex');
  expect(digest).toBe(data.apk_md5);
});
