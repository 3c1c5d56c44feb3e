import { bool, int, lenientInt, list, mapOf, type OptionalField, text } from './fields.ts';
import { record } from './record.ts';

/** The signed-in user, as the sign-in calls return it and the phone keeps it. */
export class LoginResult extends record('LoginResult', {
  id: int,
  type: int,
  avatar: text,
  username: text,
  token: text,
  mobile: text,
  email: text,
  mobile_valid: bool,
  email_valid: bool,
  jwt_token: text,
  tim_account: text,
  tim_sig: text,
  is_new_register: int,
}) {}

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

export class AttachmentFile extends record('AttachmentFile', {
  id: int,
  file_origin_name: text,
  file_name: text,
  file_type: text,
  file_size: text,
  file_path: text,
  status: int,
  create_time: text,
  update_time: text,
}) {}

/** A place as the app stores and sends it; a whole province has `pid` 0 and `level` 1. */
export class RegionNode extends record('RegionNode', { id: int, pid: int, name: text, level: int }) {}

export class IntentionCategory extends record('IntentionCategory', { id: int, pid: int, name: text, level: int }) {}

export class ResumeBasics extends record('ResumeBasics', {
  id: int,
  user_id: int,
  avatar: text,
  real_name: text,
  sex: int,
  birth: text,
  age: int,
  identity_type: int,
  education: int,
  education_label: text,
  service_year: text,
  work_time: text,
  graduation_time: text,
  job_salary: int,
  job_nature: int,
  job_industry: int,
  job_cert: int,
  job_level: int,
  description: text,
  job_area: list(RegionNode),
  area: text,
  registration: text,
  native: text,
  job_intention: list(text),
  job_intention_data: list(IntentionCategory),
  job_intention_text: text,
  job_intention_extra: text,
  training_status: int,
  perfection: int,
  cat_status: int,
  status: int,
  job_search_status: int,
  politics: int,
  marital: int,
  ethnic: text,
  height: int,
  health: int,
  refresh_time: text,
  initialized: int,
}) {}

export class UserIndex extends record('UserIndex', {
  user: UserProfile,
  resume: ResumeBasics,
  attachment_list: list(AttachmentFile),
  chat: int,
  interview: int,
  casting: int,
  collection: int,
}) {}

export class Company extends record('Company', {
  id: int,
  name: text,
  short_name: text,
  ep_type: int,
  ep_cert_no: text,
  hospital_level: int,
  company_category: int,
  company_type: int,
  company_size: int,
  company_desc: text,
  logo: text,
  benefit: list(text),
  work_time_begin: text,
  work_time_end: text,
  break_time: int,
  overtime: int,
  job_count: int,
  province_id: int,
  city_id: int,
  area_id: int,
  address: text,
  mini_program_qrcode: text,
  is_famous: int,
  is_small: int,
  rmd: int,
  quick: int,
  check_flag: int,
  bd_id: int,
}) {}

export class CompanyCertification extends record('CompanyCertification', {
  id: lenientInt,
  user_id: lenientInt,
  company_id: lenientInt,
  auth_type: lenientInt,
  certificate: text,
  reason: text,
  status: lenientInt,
  deal_time: text,
  created_at: text,
  updated_at: text,
}) {}

export class CompanyAlbumImage extends record('CompanyAlbumImage', {
  id: int,
  company_id: int,
  img_url: text,
  created_at: text,
}) {}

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

export class MyCompanyIndex extends record('MyCompanyIndex', {
  user: UserProfile,
  company: Company,
  company_auth: CompanyCertification,
  chat: int,
  casting: int,
  interview: int,
  collection: int,
  album_list: list(CompanyAlbumImage),
  job: list(mapOf(int)),
  complete: bool,
  mp: WechatBinding,
}) {
  /** The recruiter's jobs in summary form; an empty list is a list. */
  get jobs() {
    return this.job;
  }
}

export class UploadToken extends record('UploadToken', { token: text }) {}

/** The reply of nearly every call: `status` 200 is success, `msg` is for the user. */
export const envelope = <T extends object>(
  name: string,
  data: OptionalField<T> | (abstract new (...args: never[]) => T),
) => record(name, { status: int, data: data as OptionalField<T>, msg: text });

export class UserIndexResponse extends envelope('UserIndexResponse', UserIndex) {}
export class PersonInfoResponse extends envelope('PersonInfoResponse', UserProfile) {}
export class MyCompanyIndexResponse extends envelope('MyCompanyIndexResponse', MyCompanyIndex) {}
export class UploadTokenResponse extends envelope('UploadTokenResponse', UploadToken) {}
export class AccountIndexResponse extends envelope('AccountIndexResponse', AccountBindings) {}
export class WechatBindResponse extends envelope('WechatBindResponse', WechatBinding) {}
