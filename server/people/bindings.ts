import { type Db, table } from '../http/db.ts';
import { refuse } from '../http/endpoints.ts';
import { NURSE, type Person, profileOf, RECRUITER } from './data.ts';

/** Whose WeChat or Huawei account this is. */
export const linkedAccounts = table(
  () =>
    new Map([
      ['wechat-linxiaoyu', NURSE],
      ['huawei-zhoumingyuan', RECRUITER],
    ]),
);

/** The name behind a WeChat code, "wechat-linxiaoyu.4711", where each request to WeChat brings another number. */
export function wechatName(code: unknown): string {
  const [name] = `${code ?? ''}`.split('.');
  if (!name) throw refuse(400, '微信授权已失效，请重新授权');
  return name;
}

/** People who get notices by WeChat. */
export const noticeReaders = table(() => new Set<number>());

const wechatBinding = ({ id, username, avatar }: Person, type: number) => ({
  id: id * 10 + type,
  user_id: id,
  type,
  openid: `openid-${id}-${type}`,
  unionid: `unionid-${id}`,
  nickname: username,
  headimgurl: avatar,
  subscribed: 1,
  created_at: '2026-11-02 09:30:00',
  updated_at: '2026-11-02 09:30:00',
});

/** What else signs the person in, and whether notices reach them by WeChat. */
export const bindingsOf = (db: Db, user: Person) => ({
  user: profileOf(user),
  apple: null,
  miniprogram: null,
  wechatapp: [...linkedAccounts(db)].some(([name, id]) => id === user.id && name.startsWith('wechat-'))
    ? wechatBinding(user, 1)
    : null,
  mp: noticeReaders(db).has(user.id) ? wechatBinding(user, 2) : null,
});
