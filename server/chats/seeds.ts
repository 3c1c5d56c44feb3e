import { candidateImUid, employerImUid } from '../../src/records/imAccounts.ts';
import { recruiterOf } from '../employer/seeds.ts';
import type { Db } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { jobOf, jobs, recruiterBrief, shownInList } from '../jobs/data.ts';
import { describeJob, type Job } from '../jobs/seeds.ts';
import { MINUTE } from '../kit/time.ts';
import { contacts } from '../people/contacts.ts';
import { NEW_CANDIDATE, NURSE, RECRUITER } from '../people/data.ts';
import type { Chat, ChatMessage } from './data.ts';

const NURSE_UID = candidateImUid(NURSE);
const RECRUITER_UID = employerImUid(RECRUITER);

/** A job as it stands in chats. */
export function chatJob(db: Db, job: Job) {
  const { id, title, salary, company_name, hospital_level, company_size, ...shown } = shownInList(db, job);
  const { city_name, area_name, experience, education } = shown;
  const { real_name: hr_name, avatar: hr_avatar, post: hr_post } = recruiterBrief(db, job);
  return {
    ...{ job_id: id, job_title: title, salary, company_name, hospital_level, company_size, city_name, area_name },
    ...{ experience, education, job_desc: describeJob(job), hr_avatar, hr_name, hr_post },
  };
}

const card = (action: string, payload: Fields) => ({ action, payload });

const INTENSIVE_CARE_JOB = 5001;
const EMERGENCY_JOB = 5002;
const FULL_EMPLOYER = 9011;

/** Who speaks: n the nurse, r the recruiter. */
type Line = ['n' | 'r', string | ReturnType<typeof card>];

const interview = (job: Fields): Line[] => [
  [
    'n',
    card('greet.default', {
      greet_id: 1,
      job_id: EMERGENCY_JOB,
      text: '您好，我有四年急诊经验，想了解这个岗位。',
      job,
    }),
  ],
  ['r', '晓雨你好，看了你的简历，急诊和 ICU 轮转都很扎实。'],
  ['n', '谢谢周老师！请问现在科里是几班倒？'],
  ['r', '三班制，一个月大概六个夜班，夜班补贴 180 一个，下夜班连休两天。'],
  ['n', '可以接受。我目前在职，离职要提前一个月。'],
  ['r', '没问题，岗位给你留着。方便发一份附件简历吗？护理部要看一下。'],
  ['r', card('resume.request', { job_id: EMERGENCY_JOB })],
  ['n', '好的，我下班到家就发您[微笑]'],
  ['r', '不着急，先好好休息。'],
  ['r', '对了，下周二上午护理部主任在，你那天如果不上班，可以过来聊聊。'],
  ['r', '门诊楼三楼人事科，到了给我发消息就行。'],
];

/** The employer is one of the seeded ones. */
const candidateChats: { employer: number; lines: Line[]; unread: number; minutesAgo: number; muted?: boolean }[] = [
  {
    employer: 9003,
    lines: [
      ['r', '林护士你好，产科和新生儿科都在招人，有兴趣了解一下吗？'],
      ['n', '您好，我没有产科经验，可以吗？'],
      ['r', '可以的，入职后有三个月带教，先从产后病房开始。'],
    ],
    unread: 1,
    minutesAgo: 95,
  },
  {
    employer: 9006,
    lines: [
      ['n', '您好，请问康复科需要上夜班吗？'],
      ['r', '每月两到三个，病人比较稳定，比急诊轻松很多。'],
      ['n', '明白了，我考虑一下，这两天给您答复。'],
      ['r', '好的，等你消息。'],
    ],
    unread: 0,
    minutesAgo: 60 * 21,
  },
  {
    employer: 9001,
    lines: [
      ['r', '你好，事业编考试的报名材料已经发到你邮箱，注意截止时间是本周五。'],
      ['n', '收到，谢谢提醒！'],
      ['r', '护士执业证记得带原件。'],
      ['r', '还有一寸照片两张。'],
    ],
    unread: 2,
    minutesAgo: 60 * 30,
  },
  {
    employer: 9005,
    lines: [
      ['r', '我们门店周末双休，不用上夜班，底薪加提成，感兴趣可以来店里看看～'],
      ['r', '本周入职还有开门红奖金哦'],
      ['r', '在吗？'],
    ],
    unread: 3,
    minutesAgo: 60 * 52,
    muted: true,
  },
  {
    employer: 9009,
    lines: [
      ['n', '您好，请问护理中心提供住宿吗？'],
      ['r', '提供的，两人间，有独立卫浴，水电中心承担。'],
      ['n', '好的，谢谢您。'],
    ],
    unread: 0,
    minutesAgo: 60 * 24 * 4,
  },
  {
    employer: 9013,
    lines: [
      ['r', '你好，我们县医院急诊科扩建，有编制，愿意回县里发展吗？'],
      ['n', '谢谢您，家人都在岚城，暂时不考虑换城市。'],
      ['r', '理解，祝你工作顺利！'],
    ],
    unread: 0,
    minutesAgo: 60 * 24 * 9,
  },
  {
    employer: 9011,
    lines: [
      ['n', '您好，体检中心的岗位还在招吗？'],
      ['r', '不好意思，上周刚招满，年后有新名额我第一时间联系你。'],
    ],
    unread: 0,
    minutesAgo: 60 * 24 * 16,
  },
];

/** How nurses write to the recruiter; the ward changes from one to the next. */
const openings: ((ward: string) => Line[])[] = [
  (ward) => [
    ['n', `您好，我在${ward}工作五年了，想应聘贵院的护士岗位。`],
    ['r', '你好，简历收到了，我先转给护士长看看。'],
    ['n', '好的，麻烦您了！'],
  ],
  (ward) => [
    ['r', `你好，我们${ward}正在招人，看你经历很合适，方便聊聊吗？`],
    ['n', '您好，方便的，请问薪资范围大概多少？'],
  ],
  (ward) => [
    ['n', `请问${ward}还招应届生吗？我今年七月毕业。`],
    ['r', '招的，需要先拿到护士资格证。'],
    ['n', '成绩已经过了，证书六月能领到。'],
    ['r', '那没问题，六月拿到证给我留言。'],
  ],
  (ward) => [
    ['n', `周老师好，${ward}的面试结果出来了吗？`],
    ['r', '护理部这周五统一通知，别着急。'],
  ],
  () => [
    [
      'r',
      card('interview.invite', {
        interview_id: 7001,
        job_id: EMERGENCY_JOB,
        job_title: '急诊科护士',
        time: '周三 14:00',
        mode: '现场面试',
        address: '岚城仁和医院门诊楼三楼人事科',
        note: '请带护士执业证原件',
      }),
    ],
    ['n', '收到，我准时到。'],
  ],
  (ward) => [
    ['n', `我想从${ward}转到门诊，请问有长白班的岗位吗？`],
    ['r', '目前门诊满编了，注射室三月份会有一个名额。'],
    ['n', '好的，到时候麻烦您通知我一声。'],
  ],
];
const wards = ['心内科', '骨科', '手术室', '儿科', 'ICU', '血液透析室', '肿瘤科'];

export function seededChats(db: Db): Chat[] {
  const now = Date.now();
  let lastId = 0;

  function talk(nurse: string, recruiter: string, lines: Line[], minutesAgo: number): Chat {
    const conv_id = `c${++lastId}`;
    const messages = lines.map(
      ([speaker, said], i): ChatMessage => ({
        msg_id: `${conv_id}-${i + 1}`,
        seq: i + 1,
        from_uid: speaker === 'n' ? nurse : recruiter,
        kind: typeof said === 'string' ? 1 : 9,
        content: typeof said === 'string' ? { text: said } : said,
        status: 0,
        client_msg_id: '',
        at: now - (minutesAgo + (lines.length - 1 - i) * 4) * MINUTE,
      }),
    );
    const read = { [nurse]: lines.length, [recruiter]: lines.length };
    return { conv_id, members: [nurse, recruiter], messages, read, deleted: {}, muted: [] };
  }

  function notice(member: string, kind: string, title: string, text: string, minutesAgo: number, isRead = false): Chat {
    const chat = talk(member, 'system', [['r', text]], minutesAgo);
    return { ...chat, members: [member], notice: { kind, title }, read: { [member]: isRead ? 1 : 0 } };
  }

  const job = jobOf(db, EMERGENCY_JOB);
  const main = talk(NURSE_UID, RECRUITER_UID, interview(job ? chatJob(db, job) : {}), 12);
  main.job_id = EMERGENCY_JOB;
  main.read[NURSE_UID] = main.messages.length - 2;

  const withRecruiters = candidateChats.map(({ employer, lines, unread, minutesAgo, muted }) => {
    const recruiter = recruiterOf(employer).id;
    const chat = talk(NURSE_UID, employerImUid(recruiter), lines, minutesAgo);
    // Where everybody was hired, the talk is about no job any more.
    if (employer !== FULL_EMPLOYER) chat.job_id = jobs(db).find(({ user_id }) => user_id === recruiter)?.id;
    chat.read[NURSE_UID] = lines.length - unread;
    return { ...chat, muted: muted ? [NURSE_UID] : [] };
  });

  const withNurses = contacts.map(({ identifier }, i) => {
    const lines = openings[i % openings.length]!(wards[i % wards.length]!);
    const chat = talk(identifier, RECRUITER_UID, lines, 25 + i * i * 9);
    chat.job_id = i % 2 ? EMERGENCY_JOB : INTENSIVE_CARE_JOB;
    // The latest few still wait for an answer.
    if (i < 8 && lines.at(-1)?.[0] === 'n') chat.read[RECRUITER_UID] = lines.length - 1;
    return chat;
  });

  return [
    main,
    ...withRecruiters,
    ...withNurses,
    notice(NURSE_UID, 'new_jobs', '新职位', '今天有 6 个新职位符合你的求职意向', 40),
    notice(NURSE_UID, 'viewme', '看过我', '岚城仁和医院等 3 家单位看过你的简历', 130),
    notice(NURSE_UID, 'resume_parse', '简历助手', '附件简历已解析完成，可一键完善在线简历', 60 * 26, true),
    notice(candidateImUid(NEW_CANDIDATE), 'resume_guide', '简历助手', '上传附件简历，自动生成在线简历', 5),
  ];
}
