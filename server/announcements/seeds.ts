import { seedEmployers } from '../employer/seeds.ts';
import { createDice } from '../kit/dice.ts';
import { DAY, dayOf, HOUR, timeOf } from '../kit/time.ts';

/** 1 looks for people; the others tell those who applied how it goes on. */
export const announcementTypes = ['', '招聘公告', '资格审查', '笔试通知', '面试通知', '成绩公示', '拟聘公示'];
const [RECRUITMENT, FIRST_NOTICE] = [1, 2];

export interface Announcement {
  id: number;
  type: number;
  title: string;
  /** Who publishes it. */
  origin: string;
  hospital_level: string;
  cat_name: string[];
  organization: string;
  rmd: number;
  province_id: number;
  city_id: number;
  /** In milliseconds, as the other times. */
  published: number;
  starts: number;
  ends: number;
  /** The announcement that the recruitment began with. */
  recruitment: number;
}

const kinds: [title: string, departments: string[], forms: string[]][] = [
  ['公开招聘护理人员公告', ['护士/护理'], ['事业编', '备案制']],
  ['第一批合同制护士招聘公告', ['护士/护理'], ['合同制']],
  ['公开招聘高层次人才及紧缺专业人员公告', ['临床医学', '科研院校'], ['编内', '事业编']],
  ['编外医务人员招聘公告', ['护士/护理', '医技', '临床医学'], ['合同制', '劳务派遣', '人事代理']],
  ['公开招聘临床医师公告', ['临床医学'], ['事业编', '编内', '备案制']],
  ['中医药专业技术人员招聘公告', ['中医', '护士/护理'], ['备案制', '事业编']],
  ['公开招聘医学检验、影像技术人员公告', ['医技'], ['人事代理', '备案制']],
  ['行政及后勤岗位工作人员招聘公告', ['行政管理', '其他'], ['合同制', '劳务派遣']],
  ['公开招聘卫生专业技术人员公告', ['临床医学', '护士/护理', '医技', '中医'], ['事业编']],
];

const RECRUITMENTS = 320;
const FIRST_ID = 80_001;

interface Publisher {
  name: string;
  level: string;
  city_id: number;
}

/** Hospitals, and the authority of each place, which looks for people for all of its houses at once. */
function publishers(): Publisher[] {
  const hospitals = seedEmployers().filter(({ name }) => /医院$|中心$|保健院$/.test(name));
  const hospital = ({ name, hospital_level, city_id }: (typeof hospitals)[number]) => ({
    name,
    level: hospital_level === 1 ? '三甲' : '',
    city_id,
  });
  const authorities = hospitals
    .filter(({ name }) => name.endsWith('市第一人民医院'))
    .map(({ name, city_id }) => ({ name: name.replace('第一人民医院', '卫生健康委员会'), level: '', city_id }));
  const renhe = { name: '岚城仁和医院', level: '三甲', city_id: 330100 };
  return [renhe, ...authorities, ...hospitals.map(hospital)];
}

/** What is told as a day begins with it, and closes with the offices. */
const beginningOf = (at: number): number => timeOf(dayOf(at));
const closingOf = (at: number): number => timeOf(`${dayOf(at)} 17:00`);

/** The newest first, as if the last had come this morning. */
export function seedAnnouncements(): Announcement[] {
  const dice = createDice(20270101);
  const now = Date.now();
  const all = publishers();
  const known = all.slice(0, 40);
  const seeded: Announcement[] = [];
  for (let i = 0; i < RECRUITMENTS; i++) {
    const publisher = dice.pick(i % 3 === 0 ? known : all);
    const [title, cat_name, forms] = dice.pick(kinds);
    const published = now - 9 * HOUR - Math.floor(i ** 1.25 * 5 * HOUR) - dice.below(HOUR);
    const year = new Date(published + 20 * DAY).getUTCFullYear();
    const starts = beginningOf(published + dice.below(5) * DAY);
    const announcement: Announcement = {
      id: 0,
      type: RECRUITMENT,
      title: `${publisher.name}${year}年${title}`,
      origin: publisher.name,
      hospital_level: publisher.level,
      cat_name,
      organization: dice.pick(forms),
      rmd: dice.below(i < 60 ? 4 : 12) === 0 ? 1 : 0,
      province_id: publisher.city_id - (publisher.city_id % 10_000),
      city_id: publisher.city_id,
      published,
      starts,
      ends: closingOf(starts + (10 + dice.below(16)) * DAY),
      recruitment: i,
    };
    seeded.push(announcement, ...noticesAfter(announcement, now));
  }
  seeded.sort((one, other) => other.published - one.published);
  // The first ids belong to the oldest, as if each had been given its own when it came.
  return seeded.map((one, index) => ({ ...one, id: FIRST_ID + seeded.length - 1 - index }));
}

function noticesAfter(recruitment: Announcement, now: number): Announcement[] {
  const subject = recruitment.title.replace(/公告$/, '');
  const endings = ['资格审查结果及缴费通知', '笔试通知', '面试通知', '综合成绩公示', '拟聘用人员公示'];
  return endings
    .map((ending, step) => {
      const published = recruitment.ends + (3 + step * 9) * DAY;
      return {
        ...recruitment,
        type: FIRST_NOTICE + step,
        title: `${subject}${ending}`,
        rmd: 0,
        published,
        starts: published,
        ends: closingOf(published + 7 * DAY),
      };
    })
    .filter(({ published }) => published < now - 9 * HOUR);
}
