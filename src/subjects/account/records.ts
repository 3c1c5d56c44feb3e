/*
 * Describes the account data that the service sends, from the plain profile up to the replies that
 * wrap it. The profile is shared by the candidate's index and the account's bindings, so a changed
 * field touches both. The field names are the keys of the service's JSON.
 */
import { int, list, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';
import { AttachmentFile, ResumeBasics } from '../../records/resume.ts';

/** The account as both indexes return it; unlike at sign-in the valid flags are numbers here. */
export class UserProfile extends record('UserProfile', {
  id: int,
  type: int,
  username: text,
  mobile: text,
  mobile_valid: int,
  email: text,
  email_valid: int,
  real_name: text,
  display_name: text,
  post: text,
  avatar: text,
  register_ip: text,
  platform: text,
  register_origin: text,
  last_login_ip: text,
  last_login_time: text,
  vip_type: int,
  vip_endtime: text,
  ks: int,
  status: int,
}) {}

/**
 * The candidate's start data in one reply; userIndex.ts derives its attachment count from the
 * length of `attachment_list`.
 */
export class UserIndex extends record('UserIndex', {
  user: UserProfile,
  resume: ResumeBasics,
  attachment_list: list(AttachmentFile),
  chat: int,
  interview: int,
  casting: int,
  collection: int,
}) {}

/**
 * One shape for each way of binding. For `mp`, useWechatBinding.ts takes `subscribed === 1` as the
 * sign that notices arrive.
 */
export class WechatBinding extends record('WechatBinding', {
  id: int,
  user_id: int,
  type: int,
  openid: text,
  unionid: text,
  nickname: text,
  headimgurl: text,
  subscribed: int,
  created_at: text,
  updated_at: text,
}) {}

/** The account and what else can sign it in; `mp` brings notices by WeChat. */
export class AccountBindings extends record('AccountBindings', {
  user: UserProfile,
  apple: WechatBinding,
  miniprogram: WechatBinding,
  wechatapp: WechatBinding,
  mp: WechatBinding,
}) {}

/**
 * Each envelope carries the record named second as its `data`, which callers must expect to be
 * null.
 */
export class UserIndexResponse extends envelope('UserIndexResponse', UserIndex) {}
export class PersonInfoResponse extends envelope('PersonInfoResponse', UserProfile) {}
export class AccountIndexResponse extends envelope('AccountIndexResponse', AccountBindings) {}
export class WechatBindResponse extends envelope('WechatBindResponse', WechatBinding) {}
