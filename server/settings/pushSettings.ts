import { type Db, table } from '../http/db.ts';
import { type Call, type Endpoints, notSignedIn, refuse, withoutSignature } from '../http/endpoints.ts';
import { bindingsOf, noticeReaders } from '../people/bindings.ts';
import type { Person } from '../people/data.ts';
import { personOf } from '../people/sessions.ts';

const switches = {
  disturb: 0,
  chat: 1,
  view_me: 1,
  sms: 1,
  email: 0,
  miniprogram_chat: 0,
  miniprogram_job: 0,
  mp: 0,
  mp_chat: 1,
  mp_interview: 1,
  mp_exchange: 1,
  sound: 1,
  top_banner: 1,
};
type Setting = Record<string, number | string>;
const ofRole: Record<string, Setting> = {
  doctor_account: { job: 1, gonggao: 1 },
  company_account: { resume: 1 },
};

const stored = table(() => new Map<string, Setting>());

function settingOf(db: Db, { id }: Person, account = ''): Setting {
  const role = ofRole[account];
  if (!role) throw refuse(404, '接口不存在');
  const key = `${account} ${id}`;
  const setting = stored(db).get(key) ?? {
    id: id * 10,
    user_id: id,
    disturb_begin: 22,
    disturb_end: 8,
    ...switches,
    ...role,
    created_at: '2026-11-02 09:30:00',
    updated_at: '2026-11-02 09:30:00',
  };
  stored(db).set(key, setting);
  return setting;
}

const contactOf = (user: Person, type: number, push_id: string) =>
  push_id ? { id: user.id * 10 + type, user_id: user.id, type, push_id, enabled: 1, delegate: 0 } : null;

function switchKind({ db, user, params }: Call, value: 0 | 1): Setting {
  const { account, kind = '' } = params;
  if (!(kind in switches) && !(kind in (ofRole[account ?? ''] ?? {}))) throw refuse(400, '没有这项设置');
  return Object.assign(settingOf(db, user, account), { [kind]: value });
}

const isHour = (hour: unknown) => Number.isInteger(hour) && Number(hour) >= 0 && Number(hour) < 24;

export const pushSettings: Endpoints = {
  'GET /v3/push/:account/setting': ({ db, user, params }) => {
    const { mp, wechatapp } = bindingsOf(db, user);
    return {
      mobile: contactOf(user, 1, user.mobile),
      email: contactOf(user, 2, user.email),
      mp,
      wechat_app: wechatapp,
      setting: settingOf(db, user, params.account),
    };
  },
  'GET /v3/push/:account/:kind/enabled': (call) => switchKind(call, 1),
  'GET /v3/push/:account/:kind/disabled': (call) => switchKind(call, 0),
  'PUT /v3/push/:account/disturb_time': ({ db, user, params, body }) => {
    const { disturb_begin, disturb_end } = body;
    if (!isHour(disturb_begin) || !isHour(disturb_end)) throw refuse(400, '时间不正确');
    return Object.assign(settingOf(db, user, params.account), { disturb_begin, disturb_end });
  },

  /** The mini program's page, when the person agrees there to get notices. */
  'GET /web/mini-program/packageMp/pages/bind/index': withoutSignature(({ db, query }) => {
    const user = personOf(db, query.jwt_token);
    if (!user) throw notSignedIn();
    noticeReaders(db).add(user.id);
    for (const account of Object.keys(ofRole)) settingOf(db, user, account).mp = 1;
    return true;
  }),
};
