import { moveAsset } from '../billing/data.ts';
import type { Db } from '../http/db.ts';
import { type Call, type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { interviewsOf } from '../interviews/data.ts';
import { jobOf } from '../jobs/data.ts';
import { processOf } from '../jobs/ownLists.ts';
import { byDay } from '../kit/paging.ts';
import { DAY, timeText } from '../kit/time.ts';
import { type Person, people } from '../people/data.ts';
import { resumeOf } from '../resumes/data.ts';
import { resumeInWords } from '../resumes/resumeInWords.ts';
import { employerOf, workplaceOf } from './data.ts';
import {
  addDeed,
  applicationsTo,
  attachmentOf,
  type Deed,
  downloads,
  favouriteResumes,
  keptResumes,
  noteResumeView,
  paidResumes,
  readApplication,
} from './deeds.ts';
import { isShownTo, personBrief, suits } from './talent.ts';

const PRICE = 20;

function listed(db: Db, user: Person, { id, resume_id, job_id, company_id, at }: Deed): Fields {
  const { age, ...person } = personBrief(resumeOf(db, { resume_id })!);
  const time = timeText(at);
  const day = time.slice(0, 10);
  return {
    ...{ ...person, id, job_id, job_title: jobOf(db, job_id)?.title ?? '', company_id, company_user_id: user.id },
    ...{ readed: 1, flashed: 1, age: age ? `${age}岁` : '', day, date: day },
    ...{ create_time: time.slice(5, 16), created_at: time, updated_at: time },
  };
}

/** The membership ended for some days before it was renewed: what came then stays closed. */
const GAP = { from: 26 * DAY, until: 20 * DAY };
const cameInGap = (at: number) => at > Date.now() - GAP.from && at < Date.now() - GAP.until;

function contactOf(db: Db, { resume }: Fields): Fields {
  const account = people(db).find(({ id }) => id === resume.user_id);
  if (account) return { mobile: account.mobile, email: account.email || resume.email };
  return { mobile: `138${`${resume.user_id}`.padStart(8, '0')}`, email: `candidate${resume.user_id}@mail.example` };
}

/** The meeting that is arranged, or took place; an invitation without an answer ends with its time. */
function interviewWith(db: Db, user: Person, resume_id: number): Fields | null {
  const now = timeText(Date.now());
  const found = interviewsOf(db, user)
    .filter((one) => one.resume_id === resume_id)
    .filter(({ answer, time }) => answer === 'accepted' || (answer === 'none' && time > now))
    .sort((one, other) => other.time.localeCompare(one.time))[0];
  if (!found) return null;
  const { id, type, user_id, job_id, job_title, company_id, company_user_id, address, content, time } = found;
  return {
    ...{ id, type, user_id, resume_id, job_id, job_title, company_id, company_user_id, address, content },
    ...{ contact_name: found.contact_name, contact_tel: found.contact_tel, created_at: found.created },
    interview_time: time.slice(0, 16),
  };
}

function view({ db, user, body }: Call) {
  const resume_id = Number(body.id);
  const document = resumeOf(db, { resume_id });
  const company = employerOf(db, user);
  if (!document || !company) throw refuse(2001, '简历不存在');
  const download = paidResumes(db, user).find((one) => one.resume_id === resume_id);
  const received = applicationsTo(db, company).filter((one) => one.resume_id === resume_id);
  const application = received.find(({ id }) => id === Number(body.casting_id)) ?? received[0];
  if (!download && !application && !isShownTo(db, document, company)) throw refuse(404, '该求职者已隐藏简历');
  if (application) readApplication(application);
  noteResumeView(db, user, resume_id, application?.job_id);
  const isOpen = download || (application && !cameInGap(application.at));
  const times = (at: number) => ({ created_at: timeText(at), updated_at: timeText(at) });
  return {
    resume: resumeInWords(document),
    casting: application && {
      casting: processOf(db, application),
      attachment: attachmentOf(db, application),
      msg: '',
    },
    company_vip: {
      ...{ id: company.id, user_id: user.id, vip_type: 1, vip_expired: 0, resume: 0 },
      ...{ vip_endtime: timeText(Date.now() + 300 * DAY), ...times(Date.now() - GAP.until) },
    },
    company_auth: workplaceOf(db, user)?.certification ?? null,
    is_collection: keptResumes(db, user).some((one) => one.resume_id === resume_id) ? 1 : 0,
    download: download && {
      id: download.id,
      company_id: company.id,
      user_id: user.id,
      resume_id,
      ...times(download.at),
    },
    contact: isOpen ? contactOf(db, document) : null,
    interview: interviewWith(db, user, resume_id),
    download_file_name: '',
  };
}

/** The same resume is paid for once, however often it is asked for; one that was sent to the company costs nothing. */
function buy({ db, user, body }: Call) {
  const resume_id = Number(body.resume_id);
  const received = [...paidResumes(db, user), ...applicationsTo(db, employerOf(db, user))];
  if (received.some((one) => one.resume_id === resume_id)) return true;
  const { real_name } = resumeOf(db, { resume_id })?.resume ?? {};
  if (!real_name) throw refuse(2001, '简历不存在');
  moveAsset(db, {
    ...{ user_id: user.id, asset_code: 'ASSET_KS', amount: -PRICE, remark: `下载简历：${real_name}` },
    ...{ biz_type: 'RESUME_DOWNLOAD', biz_id: `${resume_id}` },
  });
  addDeed(db, user, downloads(db), resume_id);
  return true;
}

const listByDay = ({ db, user, body }: Call, deeds: Deed[]) =>
  byDay(deeds.map((one) => listed(db, user, one)) as (Fields & { day: string })[], body);

export const companyResumes: Endpoints = {
  'POST /v3/company/resume/view': view,
  'POST /v1/employer/resume/download/buy': buy,
  'POST /v3/company/download_resume/index': (call) => {
    const { db, user, body } = call;
    const { keywords, education, sex } = body;
    const found = paidResumes(db, user).filter((one) => suits(resumeOf(db, one)!, { keywords, education, sex }));
    return listByDay(call, found);
  },

  'POST /v3/collection/company/resume/index': (call) => listByDay(call, keptResumes(call.db, call.user)),
  'POST /v3/collection/company/resume/collect': ({ db, user, body }) => {
    const { id, resume_id, company_id } = addDeed(db, user, favouriteResumes(db), Number(body.resume_id));
    return {
      id,
      user_id: resumeOf(db, { resume_id })!.resume.user_id,
      resume_id,
      company_id,
      company_user_id: user.id,
    };
  },
  'POST /v3/collection/company/resume/delete_collect': ({ db, user, body }) => {
    const all = favouriteResumes(db);
    const [own] = keptResumes(db, user).filter(({ resume_id }) => resume_id === Number(body.resume_id));
    if (own) all.splice(all.indexOf(own), 1);
    return true;
  },
};
