import { RECRUITER } from '../people/data.ts';
import { employerImUid } from '../../src/records/imAccounts.ts';
import { bindingsOf } from '../people/bindings.ts';
import { talksOf } from '../chats/chatHistory.ts';
import { keptResumes } from './companyResumes.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { interviewsOf } from '../interviews/interviews.ts';
import { type Person, profileOf } from '../people/data.ts';
import { drawnPicture } from '../kit/pictures.ts';
import { applicationsTo } from './receivedApplications.ts';

export interface Workplace {
  /** The recruiters who hire for it. */
  members: number[];
  company: Fields;
  certification: Fields | null;
  albums: Fields[];
  jobs: Record<string, number>[] | null;
}

export const workplaces = table((): Workplace[] => [
  {
    members: [RECRUITER],
    company: {
      id: 4001,
      name: '岚城仁和医院',
      short_name: '仁和医院',
      ep_type: 1,
      ep_cert_no: '12330100MB0000001X',
      hospital_level: 1,
      company_category: 1,
      company_type: 1,
      company_size: 5,
      company_desc:
        '岚城仁和医院始建于1958年，开放床位1200张，设临床医技科室46个。医院重视护理人才培养，提供分层培训、夜班补贴与人才公寓。',
      logo: drawnPicture('仁和'),
      benefit: ['五险一金', '带薪年假', '人才公寓', '夜班补贴', '学历提升'],
      work_time_begin: '08:00',
      work_time_end: '17:30',
      break_time: 2,
      overtime: 1,
      job_count: 2,
      province_id: 330000,
      city_id: 330100,
      area_id: 330106,
      address: '仁和路18号',
      mini_program_qrcode: '',
      is_famous: 1,
      is_small: 0,
      rmd: 1,
      quick: 0,
      check_flag: 1,
      bd_id: 0,
    },
    certification: {
      id: 4101,
      user_id: 1002,
      company_id: 4001,
      auth_type: 1,
      certificate: 'certificate/2026/3/7/renhe.jpg',
      reason: '',
      status: 2,
      deal_time: '2026-03-08 10:20:00',
      created_at: '2026-03-07 16:05:12',
      updated_at: '2026-03-08 10:20:00',
    },
    albums: ['门诊', '病房', '花园'].map((place, index) => ({
      id: 4201 + index,
      company_id: 4001,
      img_url: drawnPicture(place),
      created_at: '2026-03-09 09:00:00',
    })),
    jobs: [
      { id: 5001, status: 1 },
      { id: 5002, status: 1 },
    ],
  },
]);

export const workplaceOf = (db: Db, { id }: Person): Workplace | undefined =>
  workplaces(db).find(({ members }) => members.includes(id));

/** Whether candidates find what they ask for first. */
export const isComplete = ({ logo, company_size, company_desc, benefit, work_time_begin }: Fields): boolean =>
  Boolean(logo && company_size && company_desc && benefit?.length && work_time_begin);

const countByStatus = (jobs: Workplace['jobs']) =>
  jobs &&
  [...new Set(jobs.map(({ status }) => status))].map((status) => ({
    status,
    count: jobs.filter((job) => job.status === status).length,
  }));

export const companies: Endpoints = {
  'POST /v3/app/mycompany/index': ({ db, user }) => {
    const workplace = workplaceOf(db, user);
    if (!workplace) throw refuse(5001, '未创建单位信息');
    return {
      user: profileOf(user),
      company: workplace.company,
      company_auth: workplace.certification,
      chat: talksOf(db, employerImUid(user.id)).length,
      casting: applicationsTo(db, workplace.company).length,
      interview: interviewsOf(db, user).length,
      collection: keptResumes(db, user).length,
      album_list: workplace.albums,
      job: countByStatus(workplace.jobs),
      complete: isComplete(workplace.company),
      mp: bindingsOf(db, user).mp,
    };
  },
};
