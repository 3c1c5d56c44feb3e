/*
 * Describes companies, their certification and the two larger replies built from them.
 * MyCompanyIndex is the recruiter's own view, with counts and jobs, while CompanyProfileData
 * gathers album, addresses and dossier around the same Company. CompanyCertification is used both
 * inside the index and as the reply to a submission, so both places read its status alike.
 */
import { lenientInt, mapOf } from '../../records/fields.ts';
import { bool, int, list, record, text } from '../../records/index.ts';
import { CompanyAddress, CompanyAlbumImage, EnterpriseDossier } from '../../records/jobs.ts';
import { envelope } from '../../records/replies.ts';
import { UserProfile, WechatBinding } from '../account/records.ts';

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

/** How a certification stands that isn't settled. */
export const CertificationStatus = { pending: 1, refused: 3 } as const;

/**
 * `status` has to be a number, because `certificationNotice` compares it strictly with
 * CertificationStatus. A new record without values serves as the starting point for a first
 * submission.
 */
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

/**
 * A null `company_auth` means that no certification is there, which is reported as `missing`.
 */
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
    // Hands out the field `job` itself, not a copy.
    return this.job;
  }
}

export class CompanyProfileData extends record('CompanyProfileData', {
  company: Company,
  album_list: list(CompanyAlbumImage),
  address_list: list(CompanyAddress),
  company_dossier: EnterpriseDossier,
  complete: bool,
}) {}

export class CompanyResponse extends envelope('CompanyResponse', Company) {}
export class CompanyProfileResponse extends envelope('CompanyProfileResponse', CompanyProfileData) {}
/**
 * `data` is the list of images itself, with no page or record around it.
 */
export class CompanyAlbumResponse extends envelope('CompanyAlbumResponse', list(CompanyAlbumImage)) {}
export class MyCompanyIndexResponse extends envelope('MyCompanyIndexResponse', MyCompanyIndex) {}
