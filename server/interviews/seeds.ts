import { userIdOf } from '../../src/records/imAccounts.ts';
import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import { companyOf } from '../employer/data.ts';
import type { Db } from '../http/db.ts';
import { jobs, recruiterBrief } from '../jobs/data.ts';
import type { Job } from '../jobs/seeds.ts';
import { placeOf } from '../kit/places.ts';
import { DAY, dayOf, timeText } from '../kit/time.ts';
import { contacts } from '../people/contacts.ts';
import { NURSE, RECRUITER } from '../people/data.ts';

export interface Interview {
  id: number;
  /** The candidate. */
  user_id: number;
  resume_id: number;
  company_id: number;
  company_user_id: number;
  job_id: number;
  job_title: string;
  /** As clocks in China show it. */
  time: string;
  type: number;
  contact_name: string;
  contact_tel: string;
  address: string;
  content: string;
  answer: 'none' | 'accepted' | 'declined' | 'cancelled';
  answered: string;
  signed: string;
  /** 0 nobody asked, 1 the result is awaited, 2 it is there. */
  feedback: number;
  result: string;
  created: string;
}

const ADDRESS = '浙江省杭州市西湖区 仁和路18号门诊楼三楼人事科';

const QUARTER = 900_000;

const dayText = (days: number, clock: string) => `${dayOf(Date.now() + days * DAY)} ${clock}:00`;
const inAnHour = () => timeText(Math.ceil(Date.now() / QUARTER + 4) * QUARTER);

type Course = Partial<Pick<Interview, 'answer' | 'feedback' | 'result' | 'content' | 'type'>>;

const accepted: Course = { answer: 'accepted' };
const given = (result: string): Course => ({ ...accepted, feedback: 2, result });

/** What the recruiter has arranged with the nurses of the chats: days from today, the time, and what became of it. */
const arranged: [days: number, clock: string, Course][] = [
  [1, '09:30', accepted],
  [1, '10:15', {}],
  [1, '14:00', { ...accepted, content: '请带护士执业证原件' }],
  [2, '09:30', {}],
  [2, '15:30', { answer: 'declined' }],
  [4, '10:00', { ...accepted, type: 2 }],
  [6, '14:30', { content: '护理部主任参加，约40分钟' }],
  [-1, '09:30', { ...accepted, feedback: 1 }],
  [-1, '14:00', { ...accepted, feedback: 1 }],
  [-3, '10:00', given('通过，等待体检')],
  [-3, '15:00', { answer: 'cancelled' }],
  [-6, '09:30', accepted],
  [-8, '14:00', given('未通过')],
  [-8, '15:30', {}],
  [-13, '10:00', given('通过，已发录用通知')],
  [-21, '14:30', accepted],
];

/** The nurse's own, with one employer after the other; the one without a time begins in an hour. */
const invited: [days: number, clock: string, Course][] = [
  [1, '09:30', { content: '请带护士执业证和身份证原件，面试约30分钟' }],
  [0, '', accepted],
  [3, '14:00', accepted],
  [5, '10:30', { type: 2, content: '线上面试，会前一小时发送会议链接' }],
  [-2, '15:00', accepted],
  [-5, '09:30', { ...accepted, feedback: 1 }],
  [-9, '14:30', given('通过，请与人事科确认入职时间')],
  [-16, '10:00', { answer: 'declined' }],
];

export function seedInterviews(db: Db): Interview[] {
  let id = 8000;
  const seed = (job: Job, user_id: number, [days, clock, course]: (typeof arranged)[number]): Interview => {
    const company = companyOf(db, job.company_id) ?? {};
    const { province_name, city_name, area_name } = placeOf(company);
    const told = dayText(days - 3, '16:20');
    return {
      id: ++id,
      user_id,
      resume_id: user_id === NURSE ? 2001 : user_id,
      company_id: job.company_id,
      company_user_id: job.user_id,
      job_id: job.id,
      job_title: job.title,
      time: clock ? dayText(days, clock) : inAnHour(),
      type: 1,
      contact_name: recruiterBrief(db, job).real_name,
      contact_tel: job.user_id === RECRUITER ? '13800000002' : `0571-8${String(job.user_id).padStart(7, '0')}`,
      address:
        job.user_id === RECRUITER ? ADDRESS : `${province_name}${city_name}${area_name} ${company.address}行政楼人事科`,
      content: '',
      answer: 'none',
      answered: course.answer ? dayText(days - 2, '08:10') : '',
      signed: course.feedback ? dayText(days, '08:50') : '',
      feedback: 0,
      result: '',
      created: told,
      ...course,
    };
  };
  const own = jobs(db).filter(({ user_id }) => user_id === RECRUITER);
  const nursing = jobs(db).filter(({ field, status }) => field === 'nursing' && status === ONLINE);
  const others = invited.map((_, i) => nursing.find(({ company_id }) => company_id === 9001 + i)!);
  return [
    ...arranged.map((one, i) => seed(own[i % own.length]!, userIdOf(contacts[i]!.identifier), one)),
    ...invited.map((one, i) => seed(others[i]!, NURSE, one)),
  ];
}
