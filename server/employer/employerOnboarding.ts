/*
 * Takes a recruiter from creating or choosing a company to joining it and handing in its
 * certificate. The handlers share the workplaces table, where one entry ties a company to its
 * member ids, certification, albums and jobs. Creating a company adds an entry without members, so
 * its creator still has to join through the company-user call. Joining and certifying both ask for
 * a verified person first, and certifying needs a workplace of one's own as well.
 */
import { organisationNamePattern } from '../../src/records/patterns.ts';
import type { Db } from '../http/db.ts';
import { type Endpoints, refuse } from '../http/endpoints.ts';
import { employers } from '../kit/names.ts';
import { timeText } from '../kit/time.ts';
import { type Person, profileOf } from '../people/data.ts';
import { companyOf, ownWorkplace, shownAddress, workAddresses, workplaceOf, workplaces } from './data.ts';
import { isVerified } from './verification.ts';

const FIRST_CREATED = 4501;

/**
 * Spreading copies just the top level, so companies created here share this one benefit array.
 * Give a company a new array instead of pushing into it.
 */
const UNFINISHED = {
  ...{ ep_type: 0, ep_cert_no: '', hospital_level: 0, benefit: [], work_time_begin: '', work_time_end: '' },
  ...{ break_time: 0, overtime: 0, job_count: 0, province_id: 0, city_id: 0, area_id: 0, address: '' },
  ...{ mini_program_qrcode: '', is_famous: 0, is_small: 0, rmd: 0, quick: 0, check_flag: 0, bd_id: 0 },
};

const isKnown = (db: Db, name: string) =>
  employers.some(({ title }) => title === name) || workplaces(db).some(({ company }) => company.name === name);

function needsVerified(db: Db, user: Person): void {
  if (!isVerified(db, user)) throw refuse(7001, '请先完成经营者身份核验（人脸核身）');
}

export const employerOnboarding: Endpoints = {
  'POST /v3/company/companies': ({ db, body }) => {
    const { short_name, company_category, company_size, company_desc, logo = '' } = body;
    const name = `${body.name ?? ''}`.trim();
    if (!organisationNamePattern.test(name) || !short_name) throw refuse(400, '请填写单位全称和简称');
    // A missing text turns into "undefined", 9 characters long, and is refused as well.
    if (`${company_desc}`.length < 20) throw refuse(400, '单位介绍至少20字');
    if (isKnown(db, name)) throw refuse(400, '该单位已存在，请返回上一步选择并加入');
    // The id follows from the number of workplaces: with 3 of them it is 4504. Taking entries out
    // of the table would give the same id twice.
    const id = FIRST_CREATED + workplaces(db).length;
    const company = {
      ...{ id, name, short_name, company_category, company_type: company_category, company_size, company_desc, logo },
      ...UNFINISHED,
    };
    workplaces(db).push({ members: [], company, certification: null, albums: [], jobs: null });
    return company;
  },

  'GET /v3/company/companies/:id': ({ db, params }) => {
    const company = companyOf(db, Number(params.id));
    if (!company) throw refuse(404, '单位不存在');
    const workplace = workplaces(db).find((one) => one.company === company);
    return { company, album_list: workplace?.albums ?? [], address_list: [], company_dossier: null, complete: false };
  },

  'POST /v1/employer/company-user/create': ({ db, user, body }) => {
    needsVerified(db, user);
    const company = companyOf(db, Number(body.company_id));
    if (!company || !body.avatar || !body.post) throw refuse(400, '请完善招聘名片');
    const last = workplaceOf(db, user);
    // Leaving comes after the checks, so a refused request keeps the old membership, and before
    // joining, so choosing the same company again does not list the person twice.
    if (last) last.members.splice(last.members.indexOf(user.id), 1);
    const joined = workplaces(db).find((one) => one.company === company);
    if (joined) joined.members.push(user.id);
    else {
      // The company is known but has no workplace yet: this person becomes its first member, and
      // its own address its first work address.
      workplaces(db).push({ members: [user.id], company, certification: null, albums: [], jobs: null });
      workAddresses(db).push(shownAddress(company));
    }
    Object.assign(user, { avatar: body.avatar, post: body.post });
    return true;
  },

  'POST /v1/employer/company-auth': ({ db, user, body }) => {
    needsVerified(db, user);
    const workplace = ownWorkplace(db, user);
    if (!body.certificate) throw refuse(400, '请上传营业执照');
    const time = timeText(Date.now());
    // A new upload replaces the earlier certification as a whole. Company 4501 gets certification
    // id 4601.
    workplace.certification = {
      ...{ id: workplace.company.id + 100, user_id: user.id, company_id: workplace.company.id },
      ...{ auth_type: body.auth_type, certificate: body.certificate, reason: '', status: 1 },
      ...{ deal_time: '', created_at: time, updated_at: time },
    };
    return workplace.certification;
  },

  'PUT /v3/users/person_info/:id': ({ user, params, body }) => {
    if (Number(params.id) !== user.id) throw refuse(400, '只能修改本人的信息');
    if (body.avatar) user.avatar = `${body.avatar}`;
    if (body.post) user.post = `${body.post}`;
    return profileOf(user);
  },
};
