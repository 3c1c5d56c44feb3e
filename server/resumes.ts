import { type Db, table } from './db.ts';
import { type Endpoints, type Fields, refuse } from './endpoints.ts';
import { type Person, people } from './people.ts';

/** The online resumes by their owner's id. */
export const resumes = table((db) => {
  const owner = people(db).find(({ id }) => id === 1001);
  return new Map<number, Fields>(owner ? [[owner.id, nurseResume(owner)]] : []);
});

export const attachmentsOf = (db: Db, { id }: Person): Fields[] => resumes(db).get(id)?.attachment_list ?? [];

export const resumeEndpoints: Endpoints = {
  'POST /v3/app/resume/detail': ({ db, user }) => ownResume(db, user),

  'POST /v3/app/resume/save_training_cert': ({ db, user, body }) => {
    const resume = ownResume(db, user);
    resume.training_cert = { id: 3502, user_id: user.id, ...resume.training_cert, ...body };
    resume.resume.training_status = body.status;
    return resume.training_cert;
  },
  'POST /v3/app/resume/education/save': ({ db, user, body }) => {
    const { education_list: schools } = ownResume(db, user);
    const saved = { ...body, id: body.id || Date.now(), user_id: user.id };
    const known = schools.findIndex(({ id }: Fields) => id === saved.id);
    if (known < 0) schools.push(saved);
    else schools[known] = saved;
    return saved;
  },
  'POST /v3/app/resume/save_description': ({ db, user, body }) => {
    const { resume } = ownResume(db, user);
    resume.description = body.description;
    return resume;
  },
};

function ownResume(db: Db, { id }: Person): Fields {
  const resume = resumes(db).get(id);
  if (!resume) throw refuse(2001, '简历不存在');
  return resume;
}

function nurseResume({ id: user_id, avatar, real_name }: Person): Fields {
  const saved = { created_at: 1767225600, updated_at: 1782864000 };
  return {
    resume: {
      id: 2001,
      user_id,
      avatar,
      real_name,
      sex: 2,
      birth: '1998-04-16',
      age: 28,
      identity_type: 2,
      education: 4,
      education_label: '本科',
      service_year: '6年',
      work_time: '2020-07',
      graduation_time: '2020-06',
      job_salary: 6,
      job_nature: 1,
      job_industry: 1,
      job_cert: 4,
      job_level: 2,
      description: '六年重症监护经验，熟悉呼吸机与血液净化护理，能独立带教新护士。性格细致，夜班也让人放心。',
      job_area: [
        { id: 330100, pid: 330000, name: '杭州', level: 2 },
        { id: 330200, pid: 330000, name: '宁波', level: 2 },
      ],
      area: '杭州',
      registration: '浙江省',
      native: '浙江省',
      job_intention: ['10079', '10165'],
      job_intention_data: [
        { id: 10079, pid: 10077, name: '护师/护士', level: 3 },
        { id: 10165, pid: 10077, name: '门诊护士', level: 3 },
      ],
      job_intention_text: '护师/护士,门诊护士',
      job_intention_extra: '',
      training_status: 4,
      perfection: 86,
      cat_status: 1,
      status: 1,
      job_search_status: 3,
      politics: 1,
      marital: 1,
      ethnic: '汉族',
      height: 165,
      health: 1,
      refresh_time: '2026-12-29 20:14:03',
      initialized: 1,
    },
    job_history_list: [
      {
        id: 3001,
        user_id,
        company_name: '云溪康宁医院',
        hospital_level: 1,
        category: 10079,
        department: '重症医学科',
        job_name: '护士',
        start_time: '2022-03',
        end_time: '至今',
        job_end_on: 1,
        job_content:
          '负责重症监护室12张床位的日常护理与抢救配合，带教新护士8名；参与制定导管维护流程，导管相关感染率连续两年下降。',
        title: 2,
        title_start: '2023-07',
        title_end: '至今',
        title_end_on: 1,
      },
      {
        id: 3002,
        user_id,
        company_name: '青禾区人民医院',
        hospital_level: 2,
        category: 10079,
        department: '心血管内科',
        job_name: '护士',
        start_time: '2020-07',
        end_time: '2022-02',
        job_end_on: 0,
        job_content: '承担病区责任护理、心电监护与出院随访。',
        title: 2,
        title_start: '2021-07',
        title_end: '2022-02',
        title_end_on: 0,
      },
    ],
    education_list: [
      {
        id: 3101,
        user_id,
        school: '东篱医学院',
        top985: 0,
        top211: 0,
        profess: '护理学',
        education: 4,
        upgrading: 0,
        education_type: 1,
        training_type: 1,
        diploma: 4,
        mentor: '',
        research: '',
        start_time: '2016-09',
        end_time: '2020-06',
      },
    ],
    job_cert_data: {
      id: 3201,
      user_id,
      cert: 4,
      cert_type: null,
      gain_time: '2020-08',
      scope: '护理',
      area: '浙江省',
      ...saved,
    },
    thesis_list: [
      {
        id: 3301,
        user_id,
        journal: 3,
        title: '集束化护理对重症患者导管相关感染的影响',
        content: '对比两年间316例患者的护理记录。',
        author_order: 1,
        is_first_author: 1,
        factor: 1.2,
        issue_time: 1717171200,
        ...saved,
      },
    ],
    attachment_list: [
      {
        id: 3401,
        file_origin_name: '林晓雨_护士_简历.pdf',
        file_name: 'resume-1001.pdf',
        file_type: 'pdf',
        file_size: '248KB',
        file_path: 'attachment/2026/11/2/resume-1001.pdf',
        status: 1,
        create_time: '2026-11-02 19:22:10',
        update_time: '2026-11-02 19:22:10',
      },
    ],
    training_cert: null,
    job_title_cert: { id: 3501, user_id, level: 2, gain_time: '2023-07', profess: '护理学', ...saved },
    language_cert_list: [{ id: 3601, user_id, language: 1, cert: 'cet-4', ...saved }],
    meeting: { id: 3701, user_id, content: '2025年 省重症护理年会，壁报交流', ...saved },
    professional: { id: 3702, user_id, content: '呼吸机管理、连续血液净化、动脉采血、危重患者转运', ...saved },
    patent_list: [],
    research_list: [],
    award_list: [{ id: 3801, user_id, name: '院级优秀护士', gain_time: '2024-05' }],
    company_black_list: [],
    completion: {
      score: 86,
      score_todo: 14,
      completion: [
        {
          group: 'honour',
          key: 'research',
          title: '科研课题',
          tips: '补充参与过的课题，更容易被三级医院看到',
          level: 2,
          score: 8,
          label: '建议完善',
        },
      ],
      fields: {},
    },
    diagnosis: null,
  };
}
