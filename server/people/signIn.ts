/*
 * Signs people in or up by code, password, the phone's own number, WeChat or Huawei. Each way
 * first checks its proof, then looks for the person by account or linked name, and ends in the
 * same login result. Where WeChat or Huawei names nobody yet, the answer carries no login, and a
 * second request binds a mobile number, which finds or creates the account.
 */
import type { Db } from '../http/db.ts';
import {
  type Endpoints,
  emptyPassword,
  type Fields,
  refuse,
  userNotFound,
  withoutLogin,
  wrongPassword,
} from '../http/endpoints.ts';
import { linkedAccounts, wechatName } from './bindings.ts';
import { newPersonId, type Person, people } from './data.ts';
import { loginResult } from './sessions.ts';
import { checkCode, sendCode, useCode } from './signInCodes.ts';
import { takeTicket } from './tickets.ts';

const MOBILE = /^1\d{10}$/;
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

/**
 * People without an address have an empty email, so an empty account must be ruled out or it would
 * match one of them.
 */
const personWith = (db: Db, account: unknown) =>
  people(db).find(({ mobile, email }) => account && [mobile, email].includes(`${account}`));

/**
 * An unlinked name gives undefined, which equals no id.
 */
const personLinked = (db: Db, name: string) => people(db).find(({ id }) => id === linkedAccounts(db).get(name));

/**
 * Expects an account that nobody has yet; the callers look first. Anything but the number 2 as
 * type makes a candidate, and without a nickname id 1101 is called 用户1101.
 */
function register(db: Db, { account, type, password = '', nickname = '', avatar = '' }: Fields) {
  const id = newPersonId(db);
  const person: Person = {
    id,
    type: type === 2 ? 2 : 1,
    username: nickname || `用户${`${id}`.slice(-4)}`,
    mobile: MOBILE.test(account) ? account : '',
    email: MOBILE.test(account) ? '' : account,
    password,
    avatar,
    real_name: '',
    display_name: '',
    post: '',
    registered: Date.now(),
  };
  people(db).push(person);
  // is_new_register has to follow the spread, because loginResult sets it to 0.
  return { ...loginResult(person), is_new_register: 1 };
}

/** An account of the number that is there already is the one that gets linked. */
function bindMobile(db: Db, name: string, fields: Fields) {
  if (!MOBILE.test(fields.mobile)) throw refuse(400, '手机号格式不正确');
  if (linkedAccounts(db).has(name)) throw refuse(400, '该账号已绑定手机号，请返回重新登录');
  // Comes after both refusals above, so a bad number or a name already linked does not cost the
  // person the code.
  useCode(db, fields.mobile, fields.code);
  const known = personWith(db, fields.mobile);
  const login = known ? loginResult(known) : register(db, { ...fields, account: fields.mobile });
  linkedAccounts(db).set(name, login.id);
  return login;
}

/**
 * Takes `sub` from the middle part of the token. Broken JSON throws and a `sub` that is no text
 * falls through, so both end in the same refusal.
 */
function huaweiName(idToken: unknown): string {
  try {
    const { sub } = JSON.parse(Buffer.from(`${idToken}`.split('.')[1] ?? '', 'base64url').toString());
    if (typeof sub === 'string') return `huawei-${sub}`;
  } catch {}
  throw refuse(400, '华为账号授权无效');
}

export const signIn: Endpoints = {
  'POST /v2/captcha/send': withoutLogin(({ db, body }) => {
    const account = `${body.account ?? ''}`;
    // Tested before the ticket is taken, so after a typing mistake the same ticket still works.
    if (!MOBILE.test(account) && !EMAIL.test(account)) throw refuse(400, '手机号或邮箱格式不正确');
    takeTicket(db, body);
    sendCode(db, account);
    return true;
  }),

  'POST /v2/login/account/check': withoutLogin(({ db, body }) => {
    // Only checked, not spent: the login or registration that follows needs the same code. The
    // answer 0 means that nobody has this account.
    checkCode(db, body.account, body.code);
    return personWith(db, body.account)?.type ?? 0;
  }),

  'POST /v2/login/mobile/check': withoutLogin(({ db, body }) => {
    checkCode(db, body.mobile, body.code);
    return personWith(db, body.mobile)?.type ?? 0;
  }),

  'POST /v2/login/code_login': withoutLogin(({ db, body }) => {
    useCode(db, body.account, body.code);
    const person = personWith(db, body.account);
    if (!person) throw userNotFound();
    return loginResult(person);
  }),

  'POST /v2/login/code_register': withoutLogin(({ db, body }) => {
    useCode(db, body.account, body.code);
    if (personWith(db, body.account)) throw refuse(400, '该账号已注册，请直接登录');
    return register(db, body);
  }),

  'POST /v2/login/password_login': withoutLogin(({ db, body }) => {
    // Spent before the password is compared, so each further try needs a new ticket.
    takeTicket(db, body);
    const person = personWith(db, body.account);
    if (!person) throw userNotFound();
    if (!body.password) throw emptyPassword();
    if (body.password !== person.password) throw wrongPassword();
    return loginResult(person);
  }),

  'POST /v3/one_login/login': withoutLogin(({ db, body }) => {
    // The carrier's token names the number of the card in the phone.
    const mobile = /^sim-(\d+)$/.exec(`${body.one_token}`)?.[1] ?? '';
    if (!MOBILE.test(mobile) || !body.process_id) throw refuse(400, '本机号码认证失败');
    const person = personWith(db, mobile);
    // No type is passed, so a number seen for the first time becomes a candidate.
    return person ? loginResult(person) : register(db, { account: mobile });
  }),

  'POST /v3/login/wechat_app/auth': withoutLogin(({ db, body }) => {
    const name = wechatName(body.code);
    const person = personLinked(db, name);
    // For the code "wechat-new.12" these are "openid-wechat-new" and "wechat-new". The app sends
    // both back to bind_mobile, which checks that they belong together.
    return person ? loginResult(person) : { openid: `openid-${name}`, unionid: name };
  }),

  'POST /v3/login/wechat_app/bind_mobile': withoutLogin(({ db, body }) => {
    if (!body.unionid || body.openid !== `openid-${body.unionid}`) throw refuse(400, '微信授权已失效，请重新授权');
    return bindMobile(db, body.unionid, body);
  }),

  'POST /v3/huawei_login/login': withoutLogin(({ db, body }) => {
    const person = personLinked(db, huaweiName(body.idToken));
    return person ? loginResult(person) : {};
  }),

  'POST /v3/huawei_login/bind_mobile': withoutLogin(({ db, body }) => bindMobile(db, huaweiName(body.idToken), body)),
};
