/*
 * Tests sign-in over requests to a real server, from the captcha ticket through the code to the
 * session, and reads codes straight from the server's table. The tests share one server and its
 * data, so each uses account numbers of its own.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '../http/main.ts';
import { createPhone } from '../testing/testing.ts';
import { sentCodes } from './signInCodes.ts';
import { passedCaptcha } from './tickets.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

const post = async (path: string, fields: object) => (await createPhone(server).call('POST', path, { ...fields })).json;

test('a code is sent for a passed check only, once for each', async () => {
  const account = '13800000001';
  // Puts a ticket into the table directly, so no puzzle has to be solved.
  const proof = passedCaptcha(server.service.db);
  const send = (fields: object) => post('/v2/captcha/send', { account, ...fields });
  expect(await send({})).toMatchObject({ status: 400 });
  // A wrong randstr is refused but does not use up the ticket, which is why the next call with the
  // same proof succeeds.
  expect(await send({ ...proof, randstr: 'guessed' })).toMatchObject({ status: 400 });
  expect(await send(proof)).toMatchObject({ status: 200 });
  expect(await send(proof)).toMatchObject({ status: 400, msg: '安全验证已失效，请重新验证' });
});

test('a code opens its account once, and guessing ends it', async () => {
  const account = '13800000002';
  const { db } = server.service;
  const newCode = async () => {
    await post('/v2/captcha/send', { account, ...passedCaptcha(db) });
    return sentCodes(db).get(account)!.code;
  };
  const code = await newCode();
  const fields = { account, code, type: 2 };
  // The check leaves the code valid, so the login below can still use it. The 2 in data is the
  // type of the account found.
  expect(await post('/v2/login/account/check', fields)).toMatchObject({ status: 200, data: 2 });
  expect(await post('/v2/login/code_login', fields)).toMatchObject({ data: { id: 1002 } });
  expect(await post('/v2/login/code_login', fields)).toMatchObject({ msg: '验证码已失效，请重新获取' });

  const next = await newCode();
  // Codes are four digits, so "xxxx" is always wrong. Five wrong tries reach the limit, after
  // which even the right code is refused.
  for (let i = 0; i < 5; i++) await post('/v2/login/account/check', { account, code: 'xxxx' });
  expect(await post('/v2/login/account/check', { account, code: next })).toMatchObject({ status: 400 });
});

test('whoever signs up after somebody has left gets nothing of theirs', async () => {
  const { db } = server.service;
  const register = async (account: string) => {
    await post('/v2/captcha/send', { account, ...passedCaptcha(db) });
    return (await post('/v2/login/code_register', { account, code: sentCodes(db).get(account)!.code, type: 1 })).data;
  };
  const { token, jwt_token } = await register('19900000011');
  const asBefore = async (method: string, path: string) =>
    (await createPhone(server).call(method, path, { token }, { headers: { 'jwt-token': jwt_token } })).json;
  expect(await asBefore('DELETE', '/v3/user/account/remove')).toMatchObject({ status: 200 });
  // Tokens are derived from the id alone. Had this account been given the id of the removed one,
  // the old token would open it and the last call would not get 403.
  await register('19900000012');
  expect(await asBefore('POST', '/v2/user/index')).toMatchObject({ status: 403 });
});
