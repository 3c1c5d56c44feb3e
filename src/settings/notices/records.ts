import { type ApiError, loading } from '../../net/index.ts';
import { int, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';
import type { PageStatus } from '../../state/index.ts';
import { WechatBinding } from '../../subjects/account/records.ts';

export type CommonPushKind =
  | 'disturb'
  | 'sms'
  | 'email'
  | 'chat'
  | 'view_me'
  | 'mp'
  | 'mp_chat'
  | 'mp_interview'
  | 'mp_exchange'
  | 'sound'
  | 'top_banner';
export type CandidatePushKind = CommonPushKind | 'job' | 'gonggao';
export type EmployerPushKind = CommonPushKind | 'resume';
export type PushKind = CandidatePushKind | EmployerPushKind;

/** The mobile number or the address to which notices go. */
class PushContactChannel extends record('PushContactChannel', {
  id: int,
  user_id: int,
  type: int,
  push_id: text,
  enabled: int,
  delegate: int,
  delegate_push_id: text,
  created_at: text,
  updated_at: text,
}) {}

// A switch is on when it is exactly 1. `disturb_begin` and `disturb_end` are hours.
const firstFields = { id: int, user_id: int, disturb: int, disturb_begin: int, disturb_end: int, chat: int };
const lastFields = {
  view_me: int,
  sms: int,
  email: int,
  miniprogram_chat: int,
  miniprogram_job: int,
  mp: int,
  mp_chat: int,
  mp_interview: int,
  mp_exchange: int,
  sound: int,
  top_banner: int,
  created_at: text,
  updated_at: text,
};

class CandidatePushSetting extends record('CandidatePushSetting', {
  ...firstFields,
  job: int,
  gonggao: int,
  ...lastFields,
}) {}

class EmployerPushSetting extends record('EmployerPushSetting', {
  ...firstFields,
  resume: int,
  ...lastFields,
}) {}

const contacts = {
  mobile: PushContactChannel,
  email: PushContactChannel,
  /** Brings notices by WeChat. */
  mp: WechatBinding,
  /** Signs the person in. */
  wechat_app: WechatBinding,
};

class CandidatePushSettings extends record('CandidatePushSettings', {
  ...contacts,
  setting: CandidatePushSetting,
}) {}

class EmployerPushSettings extends record('EmployerPushSettings', {
  ...contacts,
  setting: EmployerPushSetting,
}) {}

/** What the pages read, which serve both roles. */
export interface PushSetting
  extends Partial<Readonly<Record<PushKind | 'disturb_begin' | 'disturb_end', number | null>>> {
  with(changes: object): PushSetting;
}
export interface PushSettings {
  readonly mp: WechatBinding | null;
  readonly wechat_app: WechatBinding | null;
  readonly setting: PushSetting | null;
  with(changes: { setting?: PushSetting | null; wechat_app?: WechatBinding | null }): PushSettings;
}
export interface PushSettingsState {
  readonly data: PushSettings | null;
  readonly status: PageStatus;
  readonly error: ApiError | null;
  with(changes: object): this;
}

export class CandidatePushSettingsResponse extends envelope('CandidatePushSettingsResponse', CandidatePushSettings) {}
export class EmployerPushSettingsResponse extends envelope('EmployerPushSettingsResponse', EmployerPushSettings) {}
export class CandidatePushSwitchResponse extends envelope('CandidatePushSwitchResponse', CandidatePushSetting) {}
export class EmployerPushSwitchResponse extends envelope('EmployerPushSwitchResponse', EmployerPushSetting) {}

export class CandidatePushSettingsState extends record('CandidatePushSettingsState', {
  data: CandidatePushSettings,
  ...loading,
}) {}

export class EmployerPushSettingsState extends record('EmployerPushSettingsState', {
  data: EmployerPushSettings,
  ...loading,
}) {}
