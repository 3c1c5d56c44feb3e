import { expect, test } from 'vitest';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { anything, int, record } from '../records/index.ts';
import { UserIndexResponse } from '../subjects/account/records.ts';
import { ApiInterceptor, RequestHook } from './ApiInterceptor.ts';
import { api, apiBaseUrl, resolveUrl } from './api.ts';
import { errorText, toApiError } from './errors.ts';
import { HttpClient, type HttpFailure } from './HttpClient.ts';

const phone = useAppPhone();

class AnyReply extends record('AnyReply', { status: int, data: anything }) {}

const INDEX = 'POST /v2/user/index';
const index = () => api.post('/v2/user/index', null, UserIndexResponse);
const failureOf = (request: Promise<unknown>) =>
  request.then(
    () => expect.fail('it succeeded'),
    (failure: unknown) => failure,
  );

test.each([
  ['/v2/user/index', 'v1/v2/user/index'],
  ['v4/analytics/event/collect', 'v1/v4/analytics/event/collect'],
  ['//v2//user/index', 'v1/v2/user/index'],
  ['/v2/open?from=https://a.example/b', 'v1/v2/open?from=https://a.example/b'],
])('the path %s is asked for at %s', (path, expected) => {
  expect(resolveUrl(path)).toBe(apiBaseUrl().replace('v1/', expected));
});

test('an address that is already whole is left as it is', () => {
  for (const url of ['https://cdn.example//a//b.png', 'http://x.example/']) expect(resolveUrl(url)).toBe(url);
});

test('a request says who asks, from which build and shop, and carries its token in the body, with GET too', async () => {
  await phone.start({ role: 'candidate', channelName: '应用商店', channelValue: 'shop' });
  const { data } = await index();
  expect(data?.user?.real_name).toBe('林晓雨');
  const body = { page: 1, empty: null };
  phone.service.answerAlways('GET /v9/list', { data: [] });
  await api.get('/v9/list', { keyword: '护士 & 医生', page: 2, none: null }, AnyReply);
  await api.put('/v2/user/index', body, AnyReply).catch(() => {});
  expect(body).toEqual({ page: 1, empty: null });
  const token = AppStorage.getString('token');
  const headers = { 'jwt-token': AppStorage.getString('jwtToken'), platform: 'android', channelname: '应用商店' };
  const sign = expect.stringMatching(/^[0-9a-f]{40}$/);
  expect(phone.service.requests).toMatchObject([
    { method: 'POST', path: '/v2/user/index', headers, body: { token, sign } },
    { method: 'GET', path: '/v9/list', query: { keyword: '护士 & 医生', page: '2' }, headers, body: { token, sign } },
    { method: 'PUT', path: '/v2/user/index', headers, body: { page: 1, empty: null, token, sign } },
  ]);
  expect(phone.service.requests[1]!.query).not.toHaveProperty('none');
});

test('a form travels as it is: no token, no signature', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext('POST /v9/upload', { data: null });
  const form = new FormData();
  form.append('title', '简历');
  form.append('file', new File(['%PDF'], '林晓雨.pdf', { type: 'application/pdf' }));
  await api.post('/v9/upload', form, AnyReply);
  const [{ headers, body }] = phone.service.requests as [(typeof phone.service.requests)[0]];
  expect([body, headers['content-type'], headers.platform]).toEqual([
    { title: '简历' },
    expect.stringContaining('multipart/form-data; boundary='),
    'android',
  ]);
});

test.each([
  [{ status: 403, msg: 'x' }, 'NotLoggedInError', 403, '请先登录'],
  [{ status: 408 }, 'UserNotFoundError', 1001, '用户不存在'],
  [{ status: 2001, msg: 'x' }, 'ResumeNotFoundError', 2001, '简历不存在'],
  [{ status: 5001 }, 'CompanyNotCreatedError', 5001, '未创建单位信息'],
  [{ status: 409 }, 'WrongPasswordError', 1101, '用户密码不正确'],
  [{ status: 406 }, 'EmptyPasswordError', 1102, '用户密码不能为空'],
  [{ status: 201, msg: '名额已满' }, 'ResponseError', 201, '名额已满'],
  [{ status: 400, msg: '参数错误' }, 'ResponseError', 400, '参数错误'],
  [{ httpStatus: 502, reason: 'Bad Gateway', body: '<html>' }, 'ResponseError', 502, 'Bad Gateway'],
  [{ httpStatus: 503, body: '<html>' }, 'ResponseError', 503, '其他错误'],
  [{ body: '[1]' }, 'ResponseError', 403, '其他错误'],
  [{ body: { status: 200, data: { user: 'nobody' } } }, 'ResponseError', 403, '其他错误'],
  [{ drop: true }, 'NotReachedError', 403, '其他错误'],
])('the answer %j becomes %s', async (answer, name, code, message) => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext(INDEX, answer);
  const error = toApiError(await failureOf(index()));
  expect([error.constructor.name, error.code, error.message]).toEqual([name, code, message]);
  expect(AppStorage.getString('jwtToken') === '').toBe(name === 'NotLoggedInError');
});

test.each([
  [{ status: 503, msg: '系统维护中，22:00 恢复' }, '系统维护中，22:00 恢复'],
  [{ httpStatus: 500, reason: 'Internal Server Error', body: 'oops' }, '保存失败'],
])('of %j a person reads the reason, and no phrase of HTTP', async (answer, text) => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext(INDEX, answer);
  expect(errorText(await failureOf(index()), '保存失败')).toBe(text);
});

test('a refusal keeps its status, its text and the whole body for callers who look into it', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext(INDEX, { status: 7001, msg: '次数已用完', data: { left: 0 } });
  const failure = (await failureOf(index())) as HttpFailure;
  expect([failure.status, String(failure), failure.reply?.data]).toEqual([
    7001,
    expect.stringMatching(/次数已用完$/),
    { status: 7001, msg: '次数已用完', data: { left: 0 } },
  ]);
});

test('a late refusal of the last session leaves the new one signed in', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext(INDEX, { status: 403, delay: 50 });
  const request = failureOf(index());
  await expect.poll(() => phone.service.requests.length).toBe(1);
  void AppStorage.setString('jwtToken', 'of the next person');
  expect(toApiError(await request).code).toBe(403);
  expect(AppStorage.getString('jwtToken')).toBe('of the next person');
});

test('a request that is cancelled or takes too long says so', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerAlways(INDEX, { delay: 1000 });
  const cancel = new AbortController();
  const request = api.post('/v2/user/index', null, AnyReply, { signal: cancel.signal });
  setTimeout(() => cancel.abort(), 20);
  const early = api.post('/v2/user/index', null, AnyReply, { signal: AbortSignal.abort() });
  const hasty = new HttpClient({ connectTimeout: 100, receiveTimeout: 50, interceptors: [new ApiInterceptor()] });
  const slow = hasty.send({ method: 'POST', url: resolveUrl('/v2/user/index') });
  expect(await Promise.all([request, early, slow].map(failureOf))).toMatchObject([
    { kind: 'cancelled' },
    { kind: 'cancelled' },
    { kind: 'timeout' },
  ]);
});

test('a client that only signs gets bytes, headers and refusals as they are', async () => {
  await phone.start({ role: 'candidate' });
  const client = new HttpClient({ connectTimeout: 1000, receiveTimeout: 1000, interceptors: [new RequestHook()] });
  const get = () =>
    client.send<Uint8Array>({
      method: 'GET',
      url: resolveUrl('/v9/export'),
      expect: 'bytes',
      accepts: (status) => status < 500,
    });
  phone.service.answerNext('GET /v9/export', { httpStatus: 404, body: '没有' });
  const reply = await get();
  expect([reply.status, new TextDecoder().decode(reply.data), reply.headers['content-type']]).toEqual([
    404,
    '没有',
    'text/plain; charset=utf-8',
  ]);
  phone.service.answerNext('GET /v9/export', { httpStatus: 500 });
  expect(await failureOf(get())).toMatchObject({ kind: 'badResponse', status: 500 });
});

test('the console shows what was asked and answered, but no way into an account', async () => {
  await phone.start({ role: 'candidate' });
  const secrets = {
    password: 'secret-1',
    code: 'secret-2',
    ticket: 'secret-3',
    randstr: 'secret-4',
    id_card: 'secret-5',
    nested: [{ cert_no: 'secret-6', wechat: '{"openid":"secret-7"}' }],
  };
  const session = { token: 'secret-8', jwt_token: 'secret-9', tim_sig: 'secret-10', username: '林晓雨' };
  phone.service.answerNext('POST /v9/login', { data: session });
  await api.post('/v9/login', { account: '13800000001', ...secrets }, AnyReply, {
    query: { access_token: 'secret-11' },
  });
  phone.service.answerNext('POST /v9/login', { status: 409, msg: '不对', data: session });
  await api.post('/v9/login', secrets, AnyReply).catch(() => {});
  const log = phone.logs.join('\n');
  for (const shown of ['13800000001', '林晓雨', '/v1/v9/login', '不对', '409']) expect(log).toContain(shown);
  expect(log).not.toMatch(/secret/);
  for (const { headers, body } of phone.service.requests) {
    for (const secret of [headers['jwt-token'], body.token, body.sign]) expect(log).not.toContain(secret);
  }
});
