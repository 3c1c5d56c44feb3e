import { type Db, table } from '../http/db.ts';
import { drawnPicture } from '../kit/pictures.ts';

export interface Person {
  id: number;
  /** 1 looks for work, 2 hires. */
  type: number;
  username: string;
  mobile: string;
  email: string;
  password: string;
  avatar: string;
  real_name: string;
  display_name: string;
  post: string;
  registered: number;
}

/** Who is there from the start: one of each side with all that belongs to them, and one who has just signed up. */
export const NURSE = 1001;
export const RECRUITER = 1002;
export const NEW_CANDIDATE = 1003;
export const NEW_EMPLOYER = 1004;

const PASSWORD = 'Lanxiu2026';

export const people = table((): Person[] => [
  {
    id: NURSE,
    type: 1,
    username: '林晓雨',
    mobile: '13800000001',
    email: 'linxiaoyu@mail.example',
    password: PASSWORD,
    avatar: drawnPicture('林'),
    real_name: '林晓雨',
    display_name: '',
    post: '',
    registered: 0,
  },
  {
    id: RECRUITER,
    type: 2,
    username: '周明远',
    mobile: '13800000002',
    email: 'zhoumingyuan@renhe.example',
    password: PASSWORD,
    avatar: drawnPicture('周'),
    real_name: '周明远',
    display_name: '周先生',
    post: '人事主管',
    registered: 0,
  },
  {
    id: NEW_CANDIDATE,
    type: 1,
    username: '用户0003',
    mobile: '13800000003',
    email: '',
    password: PASSWORD,
    avatar: '',
    real_name: '',
    display_name: '',
    post: '',
    registered: Date.now(),
  },
  {
    id: NEW_EMPLOYER,
    type: 2,
    username: '用户0004',
    mobile: '13800000004',
    email: '',
    password: PASSWORD,
    avatar: '',
    real_name: '',
    display_name: '',
    post: '',
    registered: Date.now(),
  },
]);

const newest = table(() => ({ id: 1100 }));

/** Never that of somebody who has gone: tokens, and everything else that is kept by id, would pass to the new one. */
export const newPersonId = (db: Db): number => ++newest(db).id;

/** The account as the candidate's and the employer's index show it. */
export function profileOf(person: Person) {
  const { password: _, registered: __, ...shown } = person;
  return {
    ...shown,
    mobile_valid: person.mobile ? 1 : 0,
    email_valid: person.email ? 1 : 0,
    register_ip: '192.0.2.10',
    platform: 'android',
    register_origin: 'app',
    last_login_ip: '192.0.2.10',
    last_login_time: '2026-12-30 08:12:45',
    vip_type: 0,
    vip_endtime: '',
    ks: 0,
    status: 1,
  };
}
